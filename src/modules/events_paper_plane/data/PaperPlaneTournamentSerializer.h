/*
 * Names the records that can be turned into bytes on their own. Each of them has a ContainerId in
 * its description; records with a ClassId alone travel inside a parent. A new record of the first
 * kind has to be added to a list here.
 */
#pragma once

#include "modules/events_paper_plane/data/PaperPlaneTournamentEventData.h"
#include "modules/events_paper_plane/data/PaperPlaneTournamentEventMetaData.h"
#include "storage/record/SerializationFacade.h"

namespace quillora::paper_plane {

/// All that the module saves, sends and gets.
class PaperPlaneTournamentSerializer
    : public storage::SerializationFacade<PaperPlaneTournamentSerializer, PaperPlaneTournamentCommonData,
                                          PaperPlaneTournamentEventBalance, PaperPlaneTournamentResponseDataModel,
                                          PaperPlaneTournamentRequestDataModel, PaperPlaneTournamentFinishData,
                                          PaperPlaneTournamentEventData> {};

// Has a facade of its own, so the serializer above doesn't take this record.
class PaperPlaneTournamentQdmSerializer
    : public storage::SerializationFacade<PaperPlaneTournamentQdmSerializer, PaperPlaneTournamentQdmData> {};

}  // namespace quillora::paper_plane
