/*
 * Binds the multiplayer records, from game requests and responses to profile, hub and notification
 * data, to one serialization facade. The class adds no members of its own to that base.
 */
#pragma once

#include "modules/multiplayer/data/SavedRecords.h"
#include "modules/multiplayer/protocol/GameRecords.h"
#include "storage/record/SerializationFacade.h"

namespace quillora::multiplayer {

class MultiplayerDataSerializer
    : public storage::SerializationFacade<MultiplayerDataSerializer, GameRequestData, GameResponseData,
                                          GameActionRequestData, GameSwapRequestData, ProfileData, GameHubData,
                                          NotificationDataContainer> {};

}  // namespace quillora::multiplayer
