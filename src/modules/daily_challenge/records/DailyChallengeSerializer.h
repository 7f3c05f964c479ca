/*
 * Lists the four records that are stored as containers of their own; the shared facade, given this
 * class as its first parameter, supplies the reading and writing.
 */
#pragma once

#include "modules/daily_challenge/records/ContentRecords.h"
#include "modules/daily_challenge/records/ProgressRecords.h"
#include "storage/record/SerializationFacade.h"

namespace quillora::daily {

class DailyChallengeSerializer
    : public storage::SerializationFacade<DailyChallengeSerializer, DailyChallengeModuleDataModel,
                                          DailyChallengeBackendResponseModel, DailyChallengeBackendDataModel,
                                          DailyChallengeCacheManagerDataModel> {};

}  // namespace quillora::daily
