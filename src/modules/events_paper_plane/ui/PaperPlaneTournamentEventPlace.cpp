/*
 * Shows the player's place as a medal with a number, or as a plain number where there is no medal
 * for it.
 */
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
    // PlaceIndex counts from zero, so index 0 reads "1".
    const std::string place = std::to_string(player->PlaceIndex + 1);
    if (!medal) return _placeDefaultText->setText(place);
    _placePrizeImage->setSprite(medal->MedalIcon);
    _placePrizeText->setText(place);
    // Keeps its own copies of the theme object and the key, since the subscription goes on after
    // Show and its local medals are done.
    const auto paint = [this, theme = looks.Theme(), key = medal->TextColorKey] {
        if (engine::Color color; theme.GetColor(key, color)) _placePrizeText->setColor(color);
    };
    paint();
    _themeChanges = {looks.ThemeChanged().subscribe(this, paint)};
}

}  // namespace quillora::paper_plane
