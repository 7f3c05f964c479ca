/*
 * Keeps the open windows in `_list`, lowest first, and moves between them by hiding, showing and
 * running transitions. A change first brings `_list` and `_top` up to date and only then calls the
 * windows, since they and the listeners may call back into the stack or end a window. That is why
 * entries are held by shared pointers and `Controller` is tested again after such calls. Animated
 * steps go through `Begin`, which records them in `_changes`, and `Finish`, which runs what
 * follows. The way of a new current window ends in `GiveInput`, which ends the transition, closes
 * what is covered and subscribes the window.
 */
#include "ui/framework/windows/NavigationStack.h"

#include <algorithm>

#include <fmt/format.h>
#include "engine/base/Log.h"

namespace quillora::ui {

namespace {

using Action = std::function<void()>;

void coverByPopup(IWindowController& window) {
    window.Hide(true, false, nullptr);
}
void hideAtOnce(IWindowController& window) {
    window.Hide(false, false, nullptr);
}

}  // namespace

// None in two cases: no entry is current, or the current entry's window has been ended.
IWindowController* NavigationStack::GetTop() const {
    return _top ? _top->Controller.get() : nullptr;
}
bool NavigationStack::IsTopPopup() const {
    return _top && _top->IsPopup;
}

// Entries whose window has been ended don't count, though they keep their place in the list.
bool NavigationStack::IsOpened(const engine::TypeInfo& type) const {
    return std::any_of(_list.begin(), _list.end(), [&](const Entry& entry) {
        return entry->Controller && engine::typeOf(*entry->Controller).is(type);
    });
}

// ---- Opening

IWindowController* NavigationStack::Push(const engine::TypeInfo& type, bool isPopup, WindowTransition transition) {
    IWindowController* controller = FindOrMake(type);
    return controller ? Push(*controller, isPopup, std::move(transition)) : nullptr;
}

IWindowController* NavigationStack::Push(const engine::TypeInfo& type,
                                         const std::function<void(IWindowController&)>& giveValue, bool isPopup,
                                         WindowTransition transition) {
    const engine::Ref controller(FindOrMake(type));
    if (!controller || controller == GetTop()) return controller.get();
    try {
        giveValue(*controller);
    } catch (...) {
        // The list hasn't been touched yet, so only a window that wasn't on the screen needs
        // hiding. One that is shown in another place stays.
        if (controller && !controller->IsShown()) hideAtOnce(*controller);
        throw;
    }
    // Over its value it may have been ended, as when it loads another scene.
    return controller ? Push(*controller, isPopup, std::move(transition)) : nullptr;
}

IWindowController* NavigationStack::FindOrMake(const engine::TypeInfo& type) {
    for (const Entry& entry : _list)
        if (entry->Controller && engine::typeOf(*entry->Controller).is(type)) return entry->Controller.get();
    return _controllersFactory.GetController(type);
}

// Fills the entry in place, so a window that is made again keeps its position and flags. The class
// comes from `ControllerType`, because there is no controller left to ask.
IWindowController* NavigationStack::GetCurrentOrNew(NavigationObject& entry) {
    if (!entry.Controller) entry.Controller = _controllersFactory.GetController(*entry.ControllerType);
    return entry.Controller.get();
}

IWindowController* NavigationStack::Push(IWindowController& controller, bool isPopup, WindowTransition transition) {
    const Entry old = _top;
    // The flags are settled now, from what was current at the time, and `Visible` relies on them
    // later. A card in a popup's place needs a transition: without one, a full window opened over
    // a popup counts as an ordinary full window.
    const auto entry = std::make_shared<NavigationObject>(
        NavigationObject{.Controller = &controller,
                         .ControllerType = &engine::typeOf(controller),
                         .IsPopup = isPopup,
                         .StandsAlone = !old,
                         .IsInPopupsPlace = transition && !isPopup && old && (old->IsPopup || old->IsInPopupsPlace)});
    _list.push_back(entry);
    _top = entry;
    _isTransition = true;

    if (old && old->Controller) old->Controller->Unsubscribe();  // which may end either of them
    if (!entry->Controller) return nullptr;
    if (!old || !old->Controller) {
        // A transition needs two windows. With nothing to leave it merely turns off the window's
        // own show animation.
        ShowNavigationObject(entry, !transition);
    } else if (transition) {
        RunTransition(old, entry, *transition, isPopup);
    } else if (isPopup) {
        coverByPopup(*old->Controller);
        ShowNavigationObject(entry, true);
    } else {
        // The old window goes away over the new one.
        if (engine::Object* view = controller.GetView()) view->setAsFirstSibling();
        Replace(old, entry);
    }
    return entry->Controller.get();  // none when it has ended itself at once
}

// ---- Going back

IWindowController* NavigationStack::Pop(WindowTransition transition, bool withOpenPrevious) {
    if (_isTransition || !_top) return nullptr;
    // The current window is the last in the list, so `size - 2` is the one directly beneath it.
    if (withOpenPrevious && _list.size() > 1) return ReturnTo(_list.size() - 2, transition, _top->IsPopup);
    if (withOpenPrevious && !_top->IsPopup) return nullptr;  // the screen would stay empty
    // From here on no window is current, so neither `GiveInput` nor `Finish` hands the input to
    // one below when the old window has gone.
    const Entry old = std::exchange(_top, nullptr);
    std::erase(_list, old);
    if (!old->Controller) return nullptr;
    old->Controller->Unsubscribe();
    HideAnimated(old, nullptr, [this, old] { OnWindowClosed(old); });
    return nullptr;
}

IWindowController* NavigationStack::Pop(int count, WindowTransition transition) {
    const int size = static_cast<int>(_list.size());
    if (count > size) {
        engine::Log::error(
            fmt::format("[NavigationStack] Pop with count error : count in list : {}, count : {}", size, count));
        return nullptr;
    }
    if (count < 1 || size < 2 || !_top) return nullptr;
    // `count` is the number of windows to take away. With 5 windows and a count of 2 the target is
    // index 2, and those at 3 and 4 go. A count equal to the size gives -1, which is raised to 0,
    // so the lowest window stays.
    return ReturnTo(static_cast<std::size_t>(std::max(size - count - 1, 0)), transition, false);
}

IWindowController* NavigationStack::BackToSelectedWindow(const engine::TypeInfo& type, WindowTransition transition) {
    if (!_top) return nullptr;
    if (_top->ControllerType->is(type)) engine::Log::error("Attempt to return to the top window");
    // Compares the stored type, so an entry whose window has been ended is found too; `ReturnTo`
    // makes it again.
    const auto target =
        std::find_if(_list.rbegin(), _list.rend(), [&](const Entry& entry) { return entry->ControllerType->is(type); });
    if (target == _list.rend()) {
        engine::Log::error("No window in navigation stack");
        return nullptr;
    }
    // Turns the reverse iterator into an index from the bottom. In a list of 4 with the match at
    // index 1, `rend - target` is 2, less 1 gives 1.
    return ReturnTo(static_cast<std::size_t>(_list.rend() - target - 1), transition, false);
}

IWindowController* NavigationStack::ReturnTo(std::size_t index, const WindowTransition& transition, bool fromPopup) {
    // A window whose catalog is gone can't be shown again: then it is the next one below.
    Entry entry = _list[index];
    while (!GetCurrentOrNew(*entry)) {
        std::erase(_list, entry);
        // Nothing from the wanted place down can be made. Those entries are erased by now, so
        // `Pop` works on what is left above them.
        if (index == 0) return Pop(nullptr, true);
        entry = _list[--index];
    }
    const Entry old = _top;
    const auto place = std::ranges::find(_list, entry);
    if (!old || place == _list.end()) return GetTop();  // it has led elsewhere as it was made
    const std::vector<Entry> above(place + 1, _list.end());
    _list.erase(place + 1, _list.end());
    _top = entry;
    _isTransition = true;
    // The windows in between close at once, from the top down. The old one is spared, as is
    // another entry of the same window, because it leaves by its own change below.
    for (auto between = above.rbegin(); between != above.rend(); ++between)
        if (*between != old && (*between)->Controller != old->Controller) CloseAtOnce(*between);

    // The window beneath a popup has to be there already while the popup plays its way out.
    if (old->Controller && fromPopup && !transition) ShowAtOnce(entry);
    if (old->Controller) old->Controller->Unsubscribe();  // which may end it
    if (!old->Controller) {
        ShowNavigationObject(entry, !transition);
        return GetTop();
    }
    if (transition) {
        RunTransition(old, entry, *transition, false);
    } else if (fromPopup) {
        // `ShowAtOnce` has just raised the other views above the popup, which is no longer in the
        // list.
        if (engine::Object* view = old->Controller->GetView()) view->setAsLastSibling();
        HideAnimated(old, entry, [this, old, entry] {
            // The transition ends before listeners hear of the closing, so they may already call
            // `Pop`. Input comes last: if a listener has opened something else, `entry` isn't
            // `_top` any more and gets none.
            EndTransition(entry);
            OnWindowClosed(old);
            GiveInput(entry);
        });
    } else {
        Replace(old, entry);
    }
    return GetTop();
}

IWindowController* NavigationStack::ReturnToUppermost() {
    while (!_top && !_list.empty()) {
        const Entry entry = _list.back();
        if (!GetCurrentOrNew(*entry)) {
            _list.pop_back();
            continue;
        }
        _top = entry;
        _isTransition = true;
        ShowNavigationObject(entry, true);
    }
    // Also needed when a window was current from the start and the loop did nothing: the one it
    // stood over may have ended.
    if (const Entry top = _top) ShowBeneath(top);
    return GetTop();
}

// ---- Closing

bool NavigationStack::Close(const engine::TypeInfo& type, bool withOpenPrevious) {
    if (_top && _top->ControllerType->is(type)) {
        Pop(nullptr, withOpenPrevious);
        // True means that the type was found. `Pop` may still have left the window open, as during
        // a transition.
        return true;
    }
    const auto found = std::find_if(_list.rbegin(), _list.rend(), [&](const Entry& entry) {
        return entry->Controller && engine::typeOf(*entry->Controller).is(type);
    });
    if (found == _list.rend()) return false;
    const Entry entry = *found;
    // The lowest entry with a card right above it is the full window which that card stands over.
    // In [Main, Popup] Main stays; in [Main, Settings] with two full windows Main may go.
    const bool isLast = entry == _list.front() && _list.size() > 1 && _list[1]->IsCard();
    if (withOpenPrevious && isLast && !entry->IsCard()) return true;  // the screen would stay empty
    std::erase(_list, entry);
    entry->Controller->Unsubscribe();
    HideAnimated(entry, nullptr, [this, entry] { OnWindowClosed(entry); });
    // The current window may stand over another one now. With [Main, Settings, Popup], closing
    // Settings puts the popup over Main, which was hidden and has to be shown.
    if (const Entry top = _top) ShowBeneath(top);
    return true;
}

void NavigationStack::CloseAll() {
    // Emptied before any window closes, so listeners find no open windows, and whatever they open
    // goes into a new list that this loop doesn't touch.
    std::vector<Entry> closing = std::exchange(_list, {});
    _top = nullptr;
    _isTransition = false;
    while (!closing.empty()) {
        const Entry entry = closing.back();
        // A window that lies here several times closes once.
        std::erase_if(closing, [&](const Entry& other) { return other->Controller == entry->Controller; });
        CloseAtOnce(entry);
    }
}

// The order matters: `OnWindowClosed` may unload the window, so input and view are dealt with
// before it.
void NavigationStack::CloseAtOnce(const Entry& entry) {
    if (!entry->Controller) return;
    entry->Controller->Unsubscribe();
    hideAtOnce(*entry->Controller);
    OnWindowClosed(entry);
}

void NavigationStack::OnWindowClosed(const Entry& entry) {
    const auto window = entry->Controller;
    if (!window) return;
    if (WindowClosed) WindowClosed(*window);
    // It may have been opened again before it was gone. A popup that a full window covers comes back with what it
    // stands over, and with the values that they were opened with.
    bool comesBack = false;
    // Decides whether a one-off window must be kept. In [Shop, Popup, Settings] with Settings
    // covering both, Shop is kept for the popup above it. In [Shop, Settings] it is unloaded; its
    // entry stays, and going back makes a new one.
    for (std::size_t i = 0; i < _list.size(); ++i)
        comesBack |=
            _list[i]->Controller == window &&
            (_list[i]->IsPopup || (i + 1 < _list.size() && _list[i + 1]->IsPopup && !_list[i + 1]->StandsAlone));
    if (window && window->IsOneOff() && !window->IsShown() && !comesBack) UnloadController(*window);
}

// ---- From one window to another

void NavigationStack::Replace(const Entry& old, const Entry& entry) {
    // `_isTransition` stays set through both halves, until the new window has been shown and
    // `GiveInput` clears it.
    HideAnimated(old, entry, [this, old, entry] {
        OnWindowClosed(old);
        ShowNavigationObject(entry, true);
    });
}

void NavigationStack::RunTransition(const Entry& old, const Entry& entry, IWindowTransition& transition,
                                    bool isCovered) {
    // Shown without its own animation, since the transition needs both views.
    ShowAtOnce(entry);
    const auto finish = Begin(old, entry, [this, old, entry, isCovered] {
        EndTransition(entry);
        if (isCovered && old->Controller) {
            coverByPopup(*old->Controller);
        } else if (old->Controller && !IsVisible(*old->Controller)) {
            // Skipped when the same window is still visible through another entry of the list.
            CloseAtOnce(old);
        }
        GiveInput(entry);
    });
    engine::Object* oldView = old->Controller ? old->Controller->GetView() : nullptr;
    engine::Object* newView = entry->Controller ? entry->Controller->GetView() : nullptr;
    // `finish` may be called here, by the transition, or after a throw; `Finish` lets just the
    // first call count.
    if (!oldView || !newView) return finish();
    try {
        transition.Transition(*oldView, *newView, finish);
    } catch (...) {
        finish();  // the windows change all the same
        throw;
    }
}

void NavigationStack::HideAnimated(const Entry& old, const Entry& entry, Action then) {
    const auto finish = Begin(old, entry, std::move(then));
    if (old->Controller)
        old->Controller->Hide(false, true, finish);
    else
        finish();
}

Action NavigationStack::Begin(const Entry& old, const Entry& entry, Action then) {
    const auto change = std::make_shared<Change>(Change{old, entry, std::move(then)});
    // Recorded before the caller starts the hide or transition, which may report its end
    // immediately.
    _changes.push_back(change);
    // The callback can outlive the stack, so it holds a `Ref` and does nothing once the stack is
    // gone.
    return [self = engine::Ref<NavigationStack>(this), change] {
        if (self) self->Finish(change);
    };
}

void NavigationStack::Finish(const std::shared_ptr<Change>& change) {
    // A change that is no longer listed is over or was dropped by `Unload`, so repeated and late
    // calls end here.
    if (!std::erase(_changes, change)) return;
    std::exchange(change->Then, nullptr)();
    const Entry top = _top;
    // While other changes are still running, the last of them does this check.
    if (!_changes.empty() || !top || !top->Controller) return;
    // A window may have been opened again while it was going.
    if (!top->Controller->IsShown()) ShowNavigationObject(top, false);
    PutInOrder();
}

// No completion is passed, so the caller has to see to the input.
void NavigationStack::ShowAtOnce(const Entry& entry) {
    if (IWindowController* window = GetCurrentOrNew(*entry)) window->Show(false, nullptr);
    PutInOrder();
}

void NavigationStack::ShowBeneath(const Entry& entry) {
    // `Visible` answers a copy, lowest first, so the loop holds even if a window changes the list
    // as it is shown.
    for (const Entry& beneath : Visible()) {
        if (beneath == entry) break;
        IWindowController* window = GetCurrentOrNew(*beneath);
        if (!window || window->IsShown()) continue;
        window->Show(false, nullptr);
        PutInOrder();
    }
}

void NavigationStack::ShowNavigationObject(const Entry& entry, bool playAnimation) {
    if (std::ranges::count(Visible(), entry) == 0) return;  // others have taken its place meanwhile
    IWindowController* window = GetCurrentOrNew(*entry);
    if (!window) {
        // Otherwise `Pop` would go on refusing, as no show will end this transition.
        _isTransition = false;
        return;
    }
    ShowBeneath(entry);
    window->Show(playAnimation, [self = engine::Ref<NavigationStack>(this), entry] {
        if (self) self->GiveInput(entry);
    });
    PutInOrder();
}

void NavigationStack::EndTransition(const Entry& entry) {
    // A late end of an earlier change must not unlock `Pop` while a newer window is on its way.
    if (entry == _top) _isTransition = false;
}

void NavigationStack::GiveInput(const Entry& entry) {
    // Completions of windows that have been replaced meanwhile end here.
    if (entry != _top) return;
    IWindowController* window = GetCurrentOrNew(*entry);
    // The same window has just been closed in another place of the list.
    if (window && !window->IsShown()) return ShowNavigationObject(entry, false);
    _isTransition = false;
    PutInOrder();  // a window that lies here twice may have gone away over the others
    CloseCovered();
    // Closing the covered windows calls listeners, which may have made another window current.
    if (entry != _top) return;
    if (window) window->Subscribe();
}

// Walks down from the top to the first full window and answers the entries lowest first. A card in
// a popup's place hides the cards it replaced: for [Main, A, B] with popup A and B in its place, B
// is taken, A skipped and Main taken, which gives [Main, B].
std::vector<NavigationStack::Entry> NavigationStack::Visible() const {
    std::vector<Entry> visible;
    for (auto entry = _list.rbegin(); entry != _list.rend(); ++entry) {
        visible.insert(visible.begin(), *entry);
        while ((*entry)->IsInPopupsPlace && entry + 1 != _list.rend() && entry[1]->IsCard()) ++entry;
        // A popup that stands alone ends the walk as well, so what lies below it isn't counted.
        if (!(*entry)->IsCard() || (*entry)->StandsAlone) break;
    }
    return visible;
}

void NavigationStack::CloseCovered() {
    // With a popup lowest, it was opened while no window was current, and the windows below it are
    // left as they are.
    if (const std::vector<Entry> visible = Visible(); visible.empty() || visible.front()->IsPopup) return;
    // Goes over a copy, because closing calls listeners that may change `_list`.
    for (const Entry& entry : std::vector(_list))
        if (entry->Controller && entry->Controller->IsShown() && !IsVisible(*entry->Controller)) CloseAtOnce(entry);
}

// Asks for the window, not the entry: one that lies here twice is visible if either place is.
bool NavigationStack::IsVisible(const IWindowController& controller) const {
    const std::vector<Entry> visible = Visible();
    return std::any_of(visible.begin(), visible.end(),
                       [&](const Entry& entry) { return entry->Controller == &controller; });
}

void NavigationStack::PutInOrder() {
    // Each view is moved to the end in turn, lowest first, so the topmost window comes last and
    // lies over the others.
    for (const Entry& entry : Visible())
        if (engine::Object* view = entry->Controller ? entry->Controller->GetView() : nullptr) view->setAsLastSibling();
}

// ---- Ending windows

void NavigationStack::UnloadController(IWindowController& controller) {
    // Whoever waits for it to leave the screen needn't any more.
    std::vector<std::shared_ptr<Change>> changes;
    // Gathered before the unloading, because afterwards the entries no longer point to the
    // controller and couldn't be matched.
    std::copy_if(_changes.begin(), _changes.end(), std::back_inserter(changes), [&](const auto& change) {
        return change->Old->Controller == &controller || (change->New && change->New->Controller == &controller);
    });
    _controllersFactory.UnloadController(controller);
    for (const auto& change : changes) Finish(change);
}

void NavigationStack::Unload(IWindowController& controller) {
    const auto isHere = [&](const Entry& entry) { return entry->Controller == &controller; };
    // Counted before the entries are erased, since listeners are told once for each place: a
    // window that lay here twice is reported twice.
    const auto places = std::count_if(_list.begin(), _list.end(), isHere);
    // Nothing becomes current in its stead here; that is left to `ReturnToUppermost`.
    if (_top && isHere(_top)) {
        _top = nullptr;
        _isTransition = false;
    }
    std::erase_if(_list, isHere);
    if (places > 0) {
        controller.Unsubscribe();
        hideAtOnce(controller);
    }
    // Listeners get it while it still has its view.
    const engine::Ref window(&controller);
    for (auto i = places; i > 0 && window; --i)
        if (WindowClosed) WindowClosed(controller);
    if (window) UnloadController(controller);
}

void NavigationStack::Unload() {
    // Dropped first, so that no pending step shows a window again while all of them end.
    _changes.clear();
    if (IWindowController* top = GetTop()) Unload(*top);
    // Starts from the front each time, because listeners may change the list. Unloading a window
    // erases all its entries, so one that lies here several times is ended once.
    while (!_list.empty()) {
        if (IWindowController* controller = _list.front()->Controller.get())
            Unload(*controller);
        else
            _list.erase(_list.begin());
    }
    // `_top` may still hold an entry whose window had already ended, which `GetTop` answers as
    // none.
    _top = nullptr;
    _isTransition = false;
}

}  // namespace quillora::ui
