#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Ref.h"
#include "ui/framework/windows/IWindowController.h"

namespace quillora::ui {

/// Makes the windows of a scene, each class once.
class IControllersFactory {
public:
    virtual ~IControllersFactory() = default;
    /// The one there is, or a new one; none when it can't be made.
    virtual IWindowController* GetController(const engine::TypeInfo& type) = 0;
    /// Ends it; the next call for its class makes another one.
    virtual void UnloadController(IWindowController& controller) = 0;
};

/// The windows that are open, one above the other, of which the last one is current and has the input.
///
/// Whatever is called, also while windows still come and go: in the end the current window is shown on top of the
/// others and has the input alone, and those that it covers are switched off. The last full window stays, unless it is
/// closed without a previous one or its catalog ends. A window can lie here several times.
class NavigationStack : public engine::Tracked {
public:
    explicit NavigationStack(IControllersFactory& factory) : _controllersFactory(factory) {}

    /// Told of every window that has closed. A full window also closes when another one covers it.
    std::function<void(IWindowController&)> WindowClosed;

    IWindowController* GetTop() const;
    bool IsTopPopup() const;
    bool IsOpened(const engine::TypeInfo& type) const;

    /// None when the window can't be made.
    IWindowController* Push(const engine::TypeInfo& type, bool isPopup, WindowTransition transition);
    /// A window that is current already stays as it is and doesn't get the value.
    IWindowController* Push(const engine::TypeInfo& type, const std::function<void(IWindowController&)>& giveValue,
                            bool isPopup, WindowTransition transition);

    // All three answer the window that is current then, or none.
    /// Does nothing while windows change. Without `withOpenPrevious` no window is current afterwards.
    IWindowController* Pop(WindowTransition transition, bool withOpenPrevious);
    IWindowController* Pop(int count, WindowTransition transition);
    /// To the nearest one of the type. If that is current already, it is closed and shown again.
    IWindowController* BackToSelectedWindow(const engine::TypeInfo& type, WindowTransition transition);

    /// The topmost window of the type; false when there is none.
    bool Close(const engine::TypeInfo& type, bool withOpenPrevious);
    void CloseAll();

    /// The uppermost one becomes current, if none is, and what it stands over is shown.
    IWindowController* ReturnToUppermost();

    /// Ends the window wherever it lies.
    void Unload(IWindowController& controller);
    void Unload();

private:
    struct NavigationObject {
        engine::Ref<IWindowController> Controller;  ///< none once it was unloaded; it is made again when it is needed
        const engine::TypeInfo* ControllerType;
        bool IsPopup;
        bool StandsAlone;      ///< opened while no window was current: what lies below it stays as it is
        bool IsInPopupsPlace;  ///< a card that took another one's place, over the same full window

        bool IsCard() const { return IsPopup || IsInPopupsPlace; }
    };
    using Entry = std::shared_ptr<NavigationObject>;
    /// What comes after a window has left the screen, or its transition is over.
    struct Change {
        Entry Old, New;
        std::function<void()> Then;
    };

    IWindowController* FindOrMake(const engine::TypeInfo& type);
    IWindowController* GetCurrentOrNew(NavigationObject& entry);
    IWindowController* Push(IWindowController& controller, bool isPopup, WindowTransition transition);
    IWindowController* ReturnTo(std::size_t index, const WindowTransition& transition, bool fromPopup);
    void CloseAtOnce(const Entry& entry);
    void OnWindowClosed(const Entry& entry);

    void Replace(const Entry& old, const Entry& entry);
    void RunTransition(const Entry& old, const Entry& entry, IWindowTransition& transition, bool isCovered);
    void HideAnimated(const Entry& old, const Entry& entry, std::function<void()> then);
    /// The answer is to be called when the change is over.
    std::function<void()> Begin(const Entry& old, const Entry& entry, std::function<void()> then);
    void Finish(const std::shared_ptr<Change>& change);

    void ShowAtOnce(const Entry& entry);
    /// What it stands over may have been closed in another place of the list.
    void ShowBeneath(const Entry& entry);
    void ShowNavigationObject(const Entry& entry, bool playAnimation);
    void EndTransition(const Entry& entry);
    void GiveInput(const Entry& entry);
    /// A full window and the popups above it.
    std::vector<Entry> Visible() const;
    void CloseCovered();
    bool IsVisible(const IWindowController& controller) const;
    void PutInOrder();

    void UnloadController(IWindowController& controller);

    IControllersFactory& _controllersFactory;
    std::vector<Entry> _list;
    Entry _top;
    bool _isTransition = false;
    std::vector<std::shared_ptr<Change>> _changes;
};

}  // namespace quillora::ui
