#pragma once

#include "modules/tournaments/data/Files.h"

namespace quillora::tournaments {

/// What the service has told last: the tournament that is on, and the result of one that has ended. It is kept in a
/// file, so that a start without a network has a tournament too.
class KnownTournaments {
public:
    explicit KnownTournaments(const TournamentsFiles& files) : _file(files.Response()) {}

    const TournamentsResponseData& Data() const { return _file->Data(); }
    /// None when the bytes are no answer of this service, such as the log-in page of a hotspot.
    static std::optional<TournamentsResponseData> Read(std::span<const std::byte> body);
    /// The known tournament has ended by then, and its result hasn't come.
    bool IsOver(std::int64_t serverTime) const;
    /// A day after the end the service tells of the next tournament only: it has forgotten the known one, which counts
    /// as called off.
    void CallOffForgotten(TournamentsResponseData& answer, std::int64_t serverTime) const;
    /// Whether the answer fits what is known, and is complete.
    bool IsValid(const TournamentsResponseData& answer) const;
    /// A valid one. False when it brings nothing, as a result of a tournament that isn't known.
    bool Merge(TournamentsResponseData answer);

    /// From now on it counts as what the service has told before.
    void MarkAsOld() { _file->Data().IsUpdatedFromServer = false; }
    /// The player has seen the result.
    void ClearFinish();
    void Delete() { _file->Delete(); }

private:
    const FilePtr<TournamentsResponseData> _file;
};

}  // namespace quillora::tournaments
