/*
 * Tells the player of an avatar that can be won, with its picture, a countdown and a card that
 * grows with its texts. Open stores the settings and requests the picture, which may arrive before
 * or after the window is shown. ShowLogic then starts the timer and does the layout, for which the
 * settings must be in place.
 */
#include "modules/tournaments/ui/popups/TournamentsAvatarsPromotionPopup.h"

#include "engine/base/WhileAlive.h"
#include "modules/common/text/LabelText.h"
#include "modules/tournaments/TournamentsAnalytics.h"
#include "modules/tournaments/backend/AppInfoProvider.h"
#include "modules/tournaments/event/TournamentsAvatarController.h"
#include "modules/tournaments/ui/Tournaments.h"
#include "modules/tournaments/ui/TournamentsLocalizationController.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::tournaments {

void TournamentsAvatarsPromotionPopup::Open(const TournamentsAvatarsPromotionPopupSettings& settings) {
    _settings = settings;
    // Clears the former picture and shows the loader. It has to precede LoadAvatar, or it could
    // wipe a picture delivered at once.
    ShowPicture({});
    const auto show = [this, avatarId = settings.Avatar.Id](modules::PictureLease picture) {
        // Drops late pictures: if the popup was opened for avatar 5 and then for 8, the picture of
        // 5 no longer matches.
        if (avatarId == _settings.Avatar.Id) ShowPicture(std::move(picture));
    };
    Tournaments().AvatarController().LoadAvatar(settings.Avatar.Id, engine::whileAlive(this, show), nullptr);
    TournamentsAnalytics::TournamentScreen(settings.Tournament->Name(), TournamentsAnalytics::PopupType::tr_avatar_prom,
                                           settings.Placement);
}

void TournamentsAvatarsPromotionPopup::ShowPicture(modules::PictureLease picture) {
    // The lease is kept as a member for as long as its sprite is displayed. Container and loader
    // are switched in opposition, so one of them is visible at a time.
    _picture = std::move(picture);
    _avatarImage->setSprite(_picture.Picture());
    _avatarContainer->setActive(static_cast<bool>(_picture));
    _loader->setActive(!_picture);
}

void TournamentsAvatarsPromotionPopup::OnSubscribe() {
    const std::function<void()> close = engine::whileAlive(this, [this] { Close(); });
    _button = _okButton->onClick.subscribe(this, close);
    Manager().SetOnEscape(close);
}

void TournamentsAvatarsPromotionPopup::ShowLogic(std::function<void()> onComplete) {
    PopupVcBase::ShowLogic(std::move(onComplete));
    PlaceAmongCanvases(*_windowCanvas, _settings);
    _timer =
        start(Tournaments().LocalizationController().TimerCoroutine(_settings.Tournament->FinishDate(), _timerText));
    LayOut();
}

void TournamentsAvatarsPromotionPopup::HideLogic(std::function<void()> onComplete) {
    _timer.stop();
    PopupVcBase::HideLogic(std::move(onComplete));
}

// A custom key from the settings wins over the text for the give type. Types without a text give
// an empty string, which adds no height.
std::string TournamentsAvatarsPromotionPopup::Description() const {
    const auto& app = Tournaments().AppInfoProvider();
    if (const std::string& key = app.Settings().AvatarsPromotionPopupCustomKey; !key.empty())
        return modules::Translated(key);
    switch (_settings.Avatar.GiveType) {
        case TournamentsAvatarGiveType::PrizePlace:
            return modules::Translated("tournaments_promo_description_prize", _settings.Avatar.MaxPlace);
        case TournamentsAvatarGiveType::FirstPlace:
            return modules::Translated("tournaments_promo_description_first");
        default:
            return {};
    }
}

void TournamentsAvatarsPromotionPopup::LayOut() {
    // Width first, then texts, then line counts, because wrapping depends on the width.
    _layoutConfigurator->ConfigureWidth(&rect());
    modules::ShowTranslated(*_titleText, "tournaments_promo_title");
    modules::ShowWritten(*_descriptionText, Description());
    const auto extra = [this](const engine::Label& label) {
        // Converted to float before subtracting, so that a label with no lines gives -1, raised to
        // 0, and not a huge unsigned number.
        return _oneLineHeight * std::max(static_cast<float>(label.lines().size()) - 1, 0.f);
    };
    // With a line height of 40, three description lines and two title lines, the card grows by 80
    // + 40, while the content shifts by the description's 80 alone.
    _card->setHeight(_baseHeight + extra(*_descriptionText) + extra(*_titleText));
    _mainContent->setAnchoredPosition({0, extra(*_descriptionText)});
}

void TournamentsAvatarsPromotionPopup::Close() {
    PlayClick();
    Manager().Back();
    // Taken out before the call, so a second press can't run it again and the callback may safely
    // open this popup anew.
    if (const auto close = std::exchange(_settings.OnCloseClicked, nullptr)) close();
}

}  // namespace quillora::tournaments
