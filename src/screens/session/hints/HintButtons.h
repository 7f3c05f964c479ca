#pragma once

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "game/hint_button/HintButtonCore.h"

namespace quillora::session {

struct HintButtonSettings {
    engine::Ref<platform::IAdsManager> Ads;
    std::shared_ptr<game::IHintStorage> HintStorage;
    std::function<bool()> CanUseNowFunc;  ///< whether a hint may be asked for now
    std::function<bool()> IsNetworkOn;
};
using HintButtonSimpleSettings = HintButtonSettings;
using HintButtonSelectableSettings = HintButtonSettings;

/// A button with a count of hints that rolls. It asks its owner for a hint, and takes one only when that was used:
///
///     button.Init(settings);
///     button.HintRequested.subscribe(this, [&] { button.HintUseCallback(ShowHint()); });
class HintButtonBase : public engine::Component {
public:
    static constexpr char AdsString[] = "Ad", ZeroString[] = "0", InfinityString[] = "∞";

    /// Once; it does nothing before.
    virtual void Init(const HintButtonSettings& settings);
    /// The answer to `HintRequested`, now or later.
    virtual void HintUseCallback(bool isUsed);

    engine::Event<> HintRequested;

protected:
    /// Not while its advertisement runs.
    virtual void OnClick();
    virtual void RequestHint();
    virtual void OnRewardEarned() {}
    bool IsHintRequested() const { return _hintRequested; }

    void onDestroyed() override { _core.reset(); }

private:
    void ShowState(game::HintButtonCoreState state);
    void ShowHintAnimation(const std::string& text);

    engine::Ref<engine::Button> _hintButton;
    engine::Ref<engine::Image> _countIcon, _mainIcon, _hintImageNoWifi;
    engine::Ref<engine::Label> _countText;
    engine::Ref<engine::Label> _animationCountText;  // a child of the count, just below it

    std::function<bool()> _canUseNowFunc;
    std::unique_ptr<game::HintButtonCore> _core;
    game::HintButtonCoreState _currentCoreState = game::HintButtonCoreState::Free;
    bool _hintRequested = false, _adsStarted = false;
    engine::Animation _tween{this};

    REFLECT(HintButtonBase, (engine::Component), _hintButton, _countIcon, _mainIcon, _hintImageNoWifi, _countText,
            _animationCountText)
};

/// A hint that an advertisement has earned is asked for at once.
class HintButtonSimple : public HintButtonBase {
protected:
    void OnRewardEarned() override { RequestHint(); }

    REFLECT(HintButtonSimple, (HintButtonBase))
};

/// Stays selected, with a tooltip, while the player chooses where to use the hint. A second press calls it off.
class HintButtonSelectable : public HintButtonBase {
public:
    void Init(const HintButtonSettings& settings) override;
    void HintUseCallback(bool isUsed) override;

    engine::Event<> HintClosed;

protected:
    void OnClick() override;
    void RequestHint() override;

private:
    void SetHighlight(bool isOn);
    void ShowTooltip();
    void HideTooltip();

    engine::Ref<engine::Button> _hintCloseTooltipButton;
    engine::Ref<engine::CanvasGroup> _hintTooltip;
    engine::Ref<engine::Object> _hintCircle, _hintCounterCross, _counterInactive;
    engine::Animation _tooltipFade{this}, _tooltipTimeout{this};

    REFLECT(HintButtonSelectable, (HintButtonBase), _hintCloseTooltipButton, _hintTooltip, _hintCircle,
            _hintCounterCross, _counterInactive)
};

}  // namespace quillora::session
