#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "modules/events_paper_plane/progress/Leaderboard.h"

namespace quillora::paper_plane {

class PaperPlaneLooks;

/// The player's place on the banner and the widget: a medal for the first ones, else a number.
class PaperPlaneTournamentEventPlace : public engine::Component {
public:
    /// Without a leaderboard it stays as it is.
    void Show(const PaperPlaneLooks& looks, const std::optional<LeaderboardUserData>& player);

private:
    engine::Ref<engine::Object> _placeDefault, _placePrize;
    engine::Ref<engine::Label> _placeDefaultText, _placePrizeText;
    engine::Ref<engine::Image> _placePrizeImage;

    engine::Subscriptions _themeChanges;

    REFLECT(PaperPlaneTournamentEventPlace, (engine::Component), _placeDefault, _placePrize, _placeDefaultText,
            _placePrizeText, _placePrizeImage)
};

}  // namespace quillora::paper_plane
