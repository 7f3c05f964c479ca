/*
 * Draws the profile rows that change while the window is open: two with a counter, one with a
 * title that depends on the region. Each shows its state in `ShowLogic`, listens from `Subscribe`
 * on and stops in `Unsubscribe`. Every override calls its base as well, so the row's ordinary
 * behaviour stays.
 */
#include "app/modules/profile/MeWindowRows.h"

#include "app/modules/profile/MeController.h"
#include "core/log/VLog.h"
#include "core/screen/ScreenUtils.h"
#include "modules/awards/ui/AwardsWindowContentBase.h"
#include "ui/kit/Services.h"
#include "ui/kit/ZendeskBadgeComponent.h"

namespace quillora::app {

using kit::FindService;
using platform::INimboAppController;

// ---- Awards

void MeWindowAwardButton::OnInitialize() {
    MeWindowControlBigButton::OnInitialize();
    // The pointer form of the cast gives null when the settings hold something else. The row then
    // has no manager, and its badge is left alone.
    if (const auto* data = std::any_cast<awards::AwardsWindowContentData>(&Settings().ContentSettings))
        _awardsManager = data->AwardsManager;
}

void MeWindowAwardButton::ShowLogic() {
    MeWindowControlBigButton::ShowLogic();
    UpdateBadge();
}

void MeWindowAwardButton::Subscribe() {
    MeWindowControlBigButton::Subscribe();
    if (!_awardsManager) return;
    const auto onElementClick = [this](MeWindowElementType, MeWindowElementType previous) {
        // Refreshes when the player leaves the awards: going from Awards to Settings raises
        // Settings and Awards, and the count is read again. Going the other way does nothing here.
        if (previous == MeWindowElementType::Awards) UpdateBadge();
    };
    MeController& profile = *FindService<MeController>();
    // Both subscriptions are kept together, so one `end()` drops them.
    _changes = {profile.MeBadgesController().OnBadgesStateChanged.subscribe(this, &MeWindowAwardButton::UpdateBadge),
                profile.ElementClick.subscribe(this, onElementClick)};
    UpdateBadge();  // on a tablet, the tab beside it has been seen since it was shown
}

void MeWindowAwardButton::Unsubscribe() {
    MeWindowControlBigButton::Unsubscribe();
    _changes.end();
}

void MeWindowAwardButton::UpdateBadge() {
    if (!_awardsManager) return;
    kit::ShowBadgeCount(*_badge, *_badgeText, _awardsManager->GetTotalUnwatched());
    // The offset is applied at each update, and only to x; y stays where the prefab has it.
    const float x = core::ScreenUtils::IsTablet() ? _badgeOffsetTablet : _badgeOffsetPhone;
    _badge->rect().setAnchoredPosition({x, _badge->rect().anchoredPosition().y});
}

// ---- Messages

void MeWindowControlDefaultButtonWithZendeskCounter::ShowLogic() {
    MeWindowControlDefaultButton::ShowLogic();
    // Shows the present count, as the event below tells only of later changes.
    ShowCount(FindService<shell::ZendeskWrapper>()->MessagesCount());
}

void MeWindowControlDefaultButtonWithZendeskCounter::Subscribe() {
    MeWindowControlDefaultButton::Subscribe();
    // The event brings the new count, which goes straight to `ShowCount`.
    _changes = {FindService<shell::ZendeskWrapper>()->MessagesCountChanged.subscribe(
        this, &MeWindowControlDefaultButtonWithZendeskCounter::ShowCount)};
}

void MeWindowControlDefaultButtonWithZendeskCounter::Unsubscribe() {
    MeWindowControlDefaultButton::Unsubscribe();
    _changes.end();
}

void MeWindowControlDefaultButtonWithZendeskCounter::ShowCount(int count) {
    log::VDebug::Log(fmt::format("Badge Zendesk message count={}", count));
    kit::ShowBadgeCount(*_badge, *_badgeText, count);
}

// ---- Privacy

void MeWindowPrivacyPreferencesButton::ConfigureText() {
    // The region is asked for at each call, not stored. US_CA gets the first key, by default
    // "common_do_not_sell"; other regions get the second.
    const bool mayForbidSale = FindService<INimboAppController>()->GetRegion() == platform::NimboRegion::US_CA;
    widgets::ShowKey(*_titleText, mayForbidSale ? _titleKeyForUs_Ca : _titleKeyForOther);
}

void MeWindowPrivacyPreferencesButton::ShowLogic() {
    // The title is set before the base shows the row.
    ConfigureText();
    MeWindowControlDefaultButton::ShowLogic();
}

void MeWindowPrivacyPreferencesButton::Subscribe() {
    MeWindowControlDefaultButton::Subscribe();
    _changes = {FindService<INimboAppController>()->GameboxFocusChanged().subscribe(this, [this](bool focused) {
        // Coming back to the game reads the region again, so a title that no longer fits is
        // replaced. Losing focus changes nothing.
        if (focused) ConfigureText();
    })};
}

void MeWindowPrivacyPreferencesButton::Unsubscribe() {
    MeWindowControlDefaultButton::Unsubscribe();
    _changes.end();
}

}  // namespace quillora::app
