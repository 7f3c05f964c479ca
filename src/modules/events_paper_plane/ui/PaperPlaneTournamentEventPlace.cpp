#include "modules/events_paper_plane/ui/PaperPlaneTournamentEventPlace.h"

#include "modules/events_paper_plane/PaperPlaneTournamentController.h"
#include "modules/events_paper_plane/ui/Looks.h"

namespace quillora::paper_plane {

void PaperPlaneTournamentEventPlace::Show(const PaperPlaneTournamentEvent& ev) {
    const auto player = ev.Progress().GetPlayerData();
    const auto& bundle = ev.Registrar().Bundle();
    const auto medals = bundle ? ev.Controller().Ui().Load<PaperPlaneTournamentMedalSettings>(ev, bundle->MedalSettingsPath)
                               : nullptr;
    if (!player || !medals) return;
    const MedalData* medal = medals->TryGetMedalData(player->PlaceIndex);
    _placePrize->setActive(medal);
    _placeDefault->setActive(!medal);
    const std::string place = std::to_string(player->PlaceIndex + 1);
    if (!medal) return _placeDefaultText->setText(place);
    _placePrizeImage->setSprite(medal->MedalIcon);
    _placePrizeText->setText(place);
    engine::Color color;
    if (ev.Controller().Themes().Of(ev.EventId()).GetColor(medal->TextColorKey, color)) _placePrizeText->setColor(color);
}

}  // namespace quillora::paper_plane
