/*
 * Sets up the file of the event progress and supplies its first content, which comes from the
 * legacy callback when that knows the awaited tournament.
 */
#include "modules/tournaments/data/Files.h"

#include "core/app/ApplicationUtils.h"

namespace quillora::tournaments {

using ProgressFile = TournamentsEventProgressDataWrapper;

std::string TournamentsPaths::Directory() {
    return (utils::ApplicationUtils::OpsSaveDirectory() / Folder).string();
}

std::shared_ptr<ProgressFile> ProgressFile::Create(const storage::LocalStorage& storage, std::string waitedUuid,
                                                   GetEventProgressData legacyProgress) {
    auto file = storage.CreateDataWrapper<ProgressFile>(TournamentsPaths::Directory(), "events_progress");
    file->_waitedUuid = std::move(waitedUuid);
    file->_legacyProgress = std::move(legacyProgress);
    return file;
}

TournamentsEventProgressData ProgressFile::Create() {
    // Without a uuid or a callback there is nothing to ask, and calling an empty std::function
    // would throw.
    if (_waitedUuid.empty() || !_legacyProgress) return {};
    return _legacyProgress(_waitedUuid).value_or(TournamentsEventProgressData());
}

}  // namespace quillora::tournaments
