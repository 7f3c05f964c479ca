#pragma once

#include "modules/tournaments/ui/TournamentsUiController.h"

namespace quillora::tournaments {

/// Opens the tournament for links such as "abc://tournaments".
class TournamentsDeepLinkController {
public:
    explicit TournamentsDeepLinkController(TournamentsUiController& ui) : _ui(ui) {}

    /// True when the tournament is open then.
    bool OpenTournamentsScreenFromDeeplink(const std::string& deeplink);

private:
    TournamentsUiController& _ui;
};

}  // namespace quillora::tournaments
