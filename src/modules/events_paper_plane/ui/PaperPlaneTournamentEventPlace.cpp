#include "modules/events_paper_plane/ui/PaperPlaneTournamentEventPlace.h"

#include "modules/events_paper_plane/ui/Looks.h"
#include "modules/events_paper_plane/ui/PaperPlaneLooks.h"

namespace quillora::paper_plane {

void PaperPlaneTournamentEventPlace::Show(const PaperPlaneLooks& looks,
                                          const std::optional<LeaderboardUserData>& player) {
    const auto medals = looks.Load<PaperPlaneTournamentMedalSettings>(&PaperPlaneLooks::Paths::MedalSettingsPath);
    if (!player || !medals) return;
    const MedalData* medal = medals->TryGetMedalData(player->PlaceIndex);
    _placePrize->setActive(medal);
    _placeDefault->setActive(!medal);
    const std::string place = std::to_string(player->PlaceIndex + 1);
    if (!medal) return _placeDefaultText->setText(place);
    _placePrizeImage->setSprite(medal->MedalIcon);
    _placePrizeText->setText(place);
    engine::Color color;
    if (looks.Theme().GetColor(medal->TextColorKey, color)) _placePrizeText->setColor(color);
}

}  // namespace quillora::paper_plane
