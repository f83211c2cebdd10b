import Capacitor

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
    }
}
