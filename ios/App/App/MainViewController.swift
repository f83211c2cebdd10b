import Capacitor
import UIKit
import WebKit

/// The makers' own kits belong here, each as a Capacitor plug-in registered beside Http. The
/// interfaces in src/platform (wechat.ts, payment.ts, login.ts) tell what they answer:
///
/// Wechat: `login` with the account's access token and id, `share` of a page or picture to a chat or
/// to the moments, `launchMiniProgram`. It is called back through the app's universal link.
/// Alipay: `pay` with the server's text for the order; rejects unless the payment was made.
/// Univerify: `preLogin`, `login` and `close` of the carrier's one-tap login.
///
/// Until one is registered, the app tells riders that this way isn't available.
class MainViewController: CAPBridgeViewController {
    override func capacitorDidLoad() {
        bridge?.registerPluginInstance(HttpPlugin())
        bridge?.registerPluginInstance(PasteboardPlugin())
        guard let webView = webView, let receiver = webView.navigationDelegate as? WKScriptMessageHandler else {
            fatalError("the bridge can't be guarded")
        }
        let messages = webView.configuration.userContentController
        messages.removeScriptMessageHandler(forName: "bridge")
        messages.add(MainFrameOnly(receiver), name: "bridge")
    }

    /// The pages that may be turned turn the screen themselves.
    override func setScreenOrientationDefaults() {
        supportedOrientations = [UIInterfaceOrientation.portrait.rawValue]
    }

    override func webViewConfiguration(for instanceConfiguration: InstanceConfiguration) -> WKWebViewConfiguration {
        let configuration = super.webViewConfiguration(for: instanceConfiguration)
        // The dialler, maps and the store also open when the app had to look something up after the tap.
        configuration.preferences.javaScriptCanOpenWindowsAutomatically = true
        return configuration
    }
}

/// Capacitor takes calls from every frame, and answers them with script in the app's own: a page of
/// an activity could do there what it likes.
private class MainFrameOnly: NSObject, WKScriptMessageHandler {
    private weak var receiver: WKScriptMessageHandler?

    init(_ receiver: WKScriptMessageHandler) {
        self.receiver = receiver
    }

    func userContentController(_ messages: WKUserContentController, didReceive message: WKScriptMessage) {
        guard message.frameInfo.isMainFrame else { return }
        receiver?.userContentController(messages, didReceive: message)
    }
}
