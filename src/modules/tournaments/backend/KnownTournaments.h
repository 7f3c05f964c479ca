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
