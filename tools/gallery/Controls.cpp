// What the scenes of the shared controls do with them.

#include "engine/base/Registration.h"
#include "engine/motion/Routine.h"
#include "localization/LocalizationController.h"
#include "localization/arabic/ArabicFixer.h"
#include "ui/framework/controls/buttons/NimboAnimatedButton.h"
#include "ui/framework/controls/buttons/NimboBoosterButton.h"
#include "ui/framework/controls/buttons/NimboToggleButton.h"
#include "ui/framework/controls/display/RoundedProgressBar.h"
#include "ui/framework/controls/tabs/SegmentedControls.h"
#include "ui/framework/controls/tabs/SegmentedControlsV2.h"
#include "ui/framework/controls/tabs/TabBarController.h"

namespace gallery {

using namespace quillora;
using namespace quillora::ui;

// Small components put the shared controls to work from code. They look up a control with get and
// fill it from reflected fields or fixed values. The booster, toggle and segment examples then
// wait a second in a routine and move the control on to its _next value, while their click
// handlers keep it usable by hand. Text supplies the segment labels: it looks up the translation
// and, for Arabic, passes it through the fixer. The constants at the end register the component
// types.
std::string Text(const std::string& key) {
    const auto texts = localization::LocalizationControllerBase::Instance();
    const std::string text = texts->GetValueByKey(key);
    return texts->IsArabic() ? localization::ArabicFixer::Fix(text) : text;
}

/// Keeps a finger on the button.
class Hold : public engine::Component {
protected:
    void onStarted() override {
        // Entering comes before pressing, as with a real pointer. No release or exit is sent
        // afterwards, so nothing here ends the press.
        auto* button = get<PressButton>();
        button->onPointerEnter({});
        button->onPointerDown({});
    }

    REFLECT(Hold, (engine::Component))
};

/// Gives a button the motion that also shrinks it.
class ShrinkingButton : public engine::Component {
protected:
    void onCreated() override { get<NimboAnimatedButton>()->Animation = std::make_shared<NimboButtonScaleAnimation>(); }

    REFLECT(ShrinkingButton, (engine::Component))
};

/// Has one amount, and a second later the next; each click uses one up.
class BoosterExample : public engine::Component {
protected:
    void onStarted() override {
        auto* button = get<NimboBoosterButton>();
        button->SetData({_layout, _showAdOnZero, _amount, 3});
        // At zero a click refills instead of going below: from 2, clicks ask for 1, 0, 3 and then
        // 2. The second argument is true only for the refill. The amount is read from the button's
        // own data and not from _amount, which stays at its starting value.
        button->onClick.subscribe(this, [button] {
            const int amount = button->Data()->Amount;
            button->UpdateAmount(amount > 0 ? amount - 1 : 3, amount == 0);
        });
        start([this, button]() -> engine::Routine {
            co_await engine::seconds(1);
            // Compares with the starting amount, not with what clicks have left, so a click in the
            // first second is overridden by _next. Going from 0 to 3 passes true, from 3 to 1
            // false, and equal values leave the button alone.
            if (_next != _amount) button->UpdateAmount(_next, _next > _amount);
        });
    }

private:
    NimboBoosterButton::ButtonLayout _layout = NimboBoosterButton::ButtonLayout::Normal;
    bool _showAdOnZero = false;
    int _amount = 0, _next = 0;

    REFLECT(BoosterExample, (engine::Component), _layout, _showAdOnZero, _amount, _next)
};

// Starts in one state and, if _next differs, moves to it after a second; a click asks for the
// opposite of the state at that moment.
class ToggleExample : public engine::Component {
protected:
    void onCreated() override {
        auto* toggle = get<NimboToggleButton>();
        toggle->Initialize(_isOn);
        toggle->onClick.subscribe(this, [toggle] { toggle->UpdateState(!toggle->State(), false); });
        start([this, toggle]() -> engine::Routine {
            co_await engine::seconds(1);
            if (_next != _isOn) toggle->UpdateState(_next, false);
        });
    }

private:
    bool _isOn = false, _next = false;

    REFLECT(ToggleExample, (engine::Component), _isOn, _next)
};

/// Either row of segments; goes to the next one after a second.
class SegmentsExample : public engine::Component {
protected:
    void onStarted() override {
        // The newer row is tried first. Without it the object must carry a SegmentedControls,
        // which is used without a further check.
        if (auto* segments = get<SegmentedControlsV2>()) {
            SegmentedControlsSetupV2 setup{.Selection = _selected};
            for (const std::string& key : _keys) setup.Segments.push_back({Text(key)});
            // A negative _badge means no badge. Otherwise it is an index into the segments just
            // added, so it must be below the number of keys.
            if (_badge >= 0) setup.Segments[_badge].Badge = "3";
            setup.OnClick = [segments](int index) { segments->SelectControl(index, true); };
            segments->Init(setup);
            Continue(*segments);
        } else {
            auto* counted = get<SegmentedControls>();
            SegmentedControlsSetup setup;
            for (const std::string& key : _keys) setup.Segments.emplace_back(Text(key), 0);
            // Here the badge is a number in the pair's second half, where every other segment
            // keeps 0; the other row takes it as text.
            if (_badge >= 0) setup.Segments[_badge].second = 7;
            setup.OnClick = [counted](int index) { counted->SelectControl(index, true); };
            counted->Init(setup);
            Continue(*counted);
        }
    }

private:
    // A template, because the two rows are handled as separate types that merely share the shape
    // of SelectControl. Call it after Init, when the segments exist.
    template <class Segments>
    void Continue(Segments& segments) {
        segments.SelectControl(_selected, false);
        start([this, &segments]() -> engine::Routine {
            co_await engine::seconds(1);
            // Unlike the booster and the toggle, this does not compare first: the call is made
            // even when _next equals _selected.
            segments.SelectControl(_next, true);
        });
    }

    std::vector<std::string> _keys;
    int _selected = 0, _badge = -1, _next = 0;

    REFLECT(SegmentsExample, (engine::Component), _keys, _selected, _badge, _next)
};

// Fills the bar with three tabs before showing it; both handlers are null, as the scene has
// nothing to do when a tab is pressed.
class TabBarExample : public engine::Component {
protected:
    void onStarted() override {
        auto* bar = get<TabBarController>();
        bar->SetButtons({TabBarButtonType::Main, TabBarButtonType::DailyChallenge, TabBarButtonType::Me},
                        TabBarButtonType::DailyChallenge);
        bar->Subscribe(nullptr, nullptr);
        bar->Show();
    }

    REFLECT(TabBarExample, (engine::Component))
};

/// A ring that counts seconds, or one that stands still.
class CountingExample : public engine::Component {
protected:
    void onStarted() override {
        auto* ring = get<RoundedProgressBar>();
        ring->UpdateSize();
        ring->SetProgress(_progress);
        // The animation is looked up only for a positive _seconds, so a ring that stands still at
        // _progress needs no ProgressBarAnimation.
        if (_seconds > 0) get<ProgressBarAnimation>()->Play(_seconds, 0);
    }

private:
    int _seconds = 0;
    float _progress = 0;

    REFLECT(CountingExample, (engine::Component), _seconds, _progress)
};

const engine::Registered<Hold> hold;
const engine::Registered<ShrinkingButton> shrinkingButton;
const engine::Registered<BoosterExample> boosterExample;
const engine::Registered<ToggleExample> toggleExample;
const engine::Registered<SegmentsExample> segmentsExample;
const engine::Registered<TabBarExample> tabBarExample;
const engine::Registered<CountingExample> countingExample;

}  // namespace gallery
