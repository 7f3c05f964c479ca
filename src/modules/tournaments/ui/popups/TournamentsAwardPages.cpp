/*
 * Fills a page with the picture of one award. The base view empties itself, lets its subclass load
 * the picture by id, and swaps the loader for the content once a filled lease arrives.
 */
#include "modules/tournaments/ui/popups/TournamentsAwardPages.h"

#include "engine/base/WhileAlive.h"
#include "modules/tournaments/event/TournamentsAvatarController.h"
#include "modules/tournaments/event/TournamentsAwardsController.h"
#include "modules/tournaments/ui/Tournaments.h"

namespace quillora::tournaments {

float TournamentsAwardPageBaseView::ShowAndGetHeight(const std::any& awardId) {
    // Has to come before Load: if the callback ran at once, clearing afterwards would wipe the new
    // picture.
    SetPicture({});
    // The std::any must hold exactly std::uint32_t, or std::any_cast throws.
    Load(std::any_cast<std::uint32_t>(awardId),
         engine::whileAlive(this, [this](modules::PictureLease picture) { SetPicture(std::move(picture)); }));
    return SliderPage::ShowAndGetHeight(awardId);
}

void TournamentsAwardPageBaseView::SetPicture(modules::PictureLease picture) {
    _picture = std::move(picture);
    _award->setSprite(_picture.Picture());
    _content->setActive(static_cast<bool>(_picture));
    _loader->setActive(!_picture);
}

void TournamentsAwardPageMedalView::Load(std::uint32_t awardId, OnLoaded onLoaded) {
    Tournaments().AwardsController().LoadMedalSprite(awardId, awards::AwardResourceType::Thumbnail,
                                                     std::move(onLoaded));
}

void TournamentsAwardPageAvatarView::Load(std::uint32_t awardId, OnLoaded onLoaded) {
    Tournaments().AvatarController().LoadAvatar(awardId, std::move(onLoaded), nullptr);
}

}  // namespace quillora::tournaments
