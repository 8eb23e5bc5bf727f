import ExpoModulesCore
import WebKit

/// Deletes what pages have stored in the web views that are not private. See `src/platform/webStorage.ts`.
public class WebStorageModule: Module {
  public func definition() -> ModuleDefinition {
    Name("WebStorage")

    AsyncFunction("clear") { (promise: Promise) in
      let types = WKWebsiteDataStore.allWebsiteDataTypes()
      WKWebsiteDataStore.default().removeData(ofTypes: types, modifiedSince: .distantPast) {
        promise.resolve()
      }
    }.runOnQueue(.main)
  }
}
