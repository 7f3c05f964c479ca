/*
 * Declares profile rows that add live content to the widget kit's buttons. The base classes drive
 * them through `ShowLogic`, `Subscribe` and `Unsubscribe`, and each row keeps its subscriptions in
 * `_changes` between the last two.
 */
#pragma once

#include "engine/base/Subscriptions.h"
#include "ui/widgets/profile/MeWindowControls.h"

namespace quillora::awards {
class AwardsManager;
}

namespace quillora::app {

/// Counts the awards that the player hasn't seen.
class MeWindowAwardButton : public widgets::MeWindowControlBigButton {
public:
    void ShowLogic() override;
    void Subscribe() override;
    void Unsubscribe() override;

protected:
    // Takes the awards manager out of the entry's content settings, so these have to be filled in
    // before.
    void OnInitialize() override;

private:
    // Does nothing without a manager; otherwise sets both the count and the badge's place.
    void UpdateBadge();

    float _badgeOffsetPhone = 0, _badgeOffsetTablet = 0;  ///< its x
    // Null when the entry's settings carry no awards data.
    engine::Ref<awards::AwardsManager> _awardsManager;
    engine::Subscriptions _changes;

    REFLECT(MeWindowAwardButton, (widgets::MeWindowControlBigButton), _badgeOffsetPhone, _badgeOffsetTablet)
};

/// Counts the support desk's unread replies.
class MeWindowControlDefaultButtonWithZendeskCounter : public widgets::MeWindowControlDefaultButton {
public:
    void ShowLogic() override;
    void Subscribe() override;
    void Unsubscribe() override;

private:
    // Serves the first display and the change event alike, which is why it is given the count.
    void ShowCount(int count);

    engine::Ref<engine::Object> _badge;
    engine::Ref<engine::Label> _badgeText;
    engine::Subscriptions _changes;

    REFLECT(MeWindowControlDefaultButtonWithZendeskCounter, (widgets::MeWindowControlDefaultButton), _badge, _badgeText)
};

/// Has the title that the law of the player's region asks for.
class MeWindowPrivacyPreferencesButton : public widgets::MeWindowControlDefaultButton {
public:
    void ShowLogic() override;
    void Subscribe() override;
    void Unsubscribe() override;

protected:
    // Can be called again at any time, and is when the game regains focus.
    void ConfigureText() override;

private:
    // Defaults only: both keys are reflected, so data can replace them.
    std::string _titleKeyForUs_Ca = "common_do_not_sell", _titleKeyForOther = "common_privacy_preferences";
    engine::Subscriptions _changes;

    REFLECT(MeWindowPrivacyPreferencesButton, (widgets::MeWindowControlDefaultButton), _titleKeyForUs_Ca,
            _titleKeyForOther)
};

}  // namespace quillora::app
