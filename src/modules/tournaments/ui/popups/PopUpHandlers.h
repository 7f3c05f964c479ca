#pragma once

#include "modules/tournaments/ui/UiSettings.h"

namespace quillora::tournaments::PopUpHandlers {

/// Opens the popup if the tournament has a reason for it. Only then `onClosed`, which may be none, is called.
bool Proceed(PopUpType type, TournamentEvent& tournament, std::function<void()> onClosed);

}  // namespace quillora::tournaments::PopUpHandlers
