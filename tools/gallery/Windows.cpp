// Windows that open and close by themselves, as their scenes say.

#include "engine/base/Registration.h"
#include "engine/motion/Routine.h"
#include "localization/LocalizationController.h"
#include "localization/arabic/ArabicFixer.h"
#include "ui/framework/popups/LoadingScreen.h"
#include "ui/framework/popups/NimboPopup.h"
#include "ui/framework/popups/SlidedPopUp.h"
#include "ui/framework/popups/ToastController.h"
#include "ui/framework/transitions/ModalWindowTransition.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/popups/ActionSheetPopup.h"
#include "ui/kit/popups/WaitingIndicatorWindow.h"

namespace gallery {

using namespace quillora;
using namespace quillora::ui;

/// The full window behind the others.
class BackWindow : public AbstractWindowViewController {
public:
    // WidgetWindowScene compares closed windows with this id and looks the class up by its name. A
    // change to either must be made there too.
    std::string ScreenId() const override { return "back"; }
    REFLECT(BackWindow, (AbstractWindowViewController))
};

// The paged popup with its button sound and its step reports turned into empty calls, so it needs
// no services for them.
class Lesson : public SlidedPopUpVc<PagesSettings> {
public:
    std::string ScreenId() const override { return "lesson"; }

protected:
    void RequestButtonSound() override {}
    void SendOnBoardingStep(int, int) override {}

    REFLECT(Lesson, (SlidedPopUpBase))
};

/// Opens one window over the back one, and again when it was closed.
class WindowScene : public engine::Component {
protected:
    // The manager is initialized first, then the back window opens, so the scene's own window
    // comes to lie over it. The subscription is in place before that window can close.
    void onStarted() override {
        _manager->Initialize(&_listener);
        _manager->Open<BackWindow>();
        _manager->WindowClosed().subscribe(this, [this](IWindowController&) { start(OpenLater()); });
        Open();
    }

private:
    // The wait lets the closed window stay away for a moment before the same one comes back.
    engine::Routine OpenLater() {
        co_await engine::realSeconds(1);
        Open();
    }
    // Picks the window by the scene's _window text. A name that matches no branch opens nothing,
    // and only the back window shows.
    void Open() {
        // Going back closes the window, and that event starts OpenLater. The loading and waiting
        // windows aren't given this action, so their buttons, if any, don't come from here.
        const auto close = [this] { _manager->Back(); };
        if (_window == "popup")
            _manager->Open<NimboPopupController>(
                NimboPopupData("restart_popup_title", "restart_popup_body", "restart",
                               {"common_button_restart_game", close},
                               NimboPopupButtonData{"restart_popup_button_cancel", close}),
                true);
        else if (_window == "message")
            _manager->Open<NimboPopupController>(
                NimboPopupData("um_no_internet_popup_title", "um_no_internet_popup_text", "no_internet",
                               {"common_ok", close}),
                true);
        else if (_window == "loading")
            _manager->Open<NimboLoadingScreenController>(NimboLoadingScreenData(), true);
        else if (_window == "action_sheet")
            _manager->Open<kit::ActionSheetPopupController>(
                {"sheet",
                 {"common_button_continue_game", "common_button_restart_game", "restart_popup_button_cancel"},
                 {close, close, close},
                 &rect()},
                true);
        else if (_window == "waiting")
            _manager->Open<kit::WaitingIndicatorWindowController>(true);
        else if (_window == "lesson")
            _manager->Open<Lesson>(PagesSettings{_pages}, true);
    }

    engine::Ref<WindowsManager> _manager;
    std::string _window;
    engine::Ref<SlidedPages> _pages;
    // The manager is given this object's address, so it has to live as long as the scene.
    localization::LocalizationListener _listener;

    REFLECT(WindowScene, (engine::Component), _manager, _window, _pages)
};

/// A toast that drops in, stays for a while, and comes again.
class ToastScene : public engine::Component {
protected:
    // Starts a circle: the toast is shown, subscribed once it is in place, hidden by Leave, and
    // shown again by ComeAgain.
    void onStarted() override {
        _toast->OnInit(ToastControllerSettings(
            Text("um_awards_toast_network_no_title"), Text("um_awards_toast_network_no_desc"), [this] { Leave(); },
            false));
        _toast->PlayShow([this] { _toast->OnSubscribe(); }, true);
    }

private:
    // Arabic goes through the fixer, which gives the letters their joined forms; other languages
    // pass unchanged. The toast gets the texts once, so a later change of language doesn't alter
    // them.
    static std::string Text(const char* key) {
        const auto texts = localization::LocalizationController::Instance();
        const std::string text = texts->GetValueByKey(key);
        return texts->IsArabic() ? localization::ArabicFixer::Fix(text) : text;
    }
    // Unsubscribes before the toast moves out, so that it doesn't react to input on its way. The
    // next round is started only when the hiding has ended.
    void Leave() {
        _toast->OnUnsubscribe();
        _toast->PlayHide([this] { start(ComeAgain()); }, true);
    }
    // OnInit isn't called again: the toast keeps its texts and its closing action, and needs only
    // the subscription that Leave took away.
    engine::Routine ComeAgain() {
        co_await engine::seconds(1);
        _toast->PlayShow([this] { _toast->OnSubscribe(); }, true);
    }

    engine::Ref<ToastController> _toast;

    REFLECT(ToastScene, (engine::Component), _toast)
};

const engine::Registered<ToastScene> toastScene;
// The scenes in the other files find the back window through this registration, as they can't see
// its class.
const engine::Registered<BackWindow> backWindow;
const engine::Registered<Lesson> lesson;
const engine::Registered<WindowScene> windowScene;

}  // namespace gallery
