/*
 * Reads and writes the bytes of one saved file and reports what goes wrong to analytics.
 * `Initialize` must come first, as it gives the path and the subject of the reports. What the
 * bytes mean is left to the `parse` callback, whose refusal is treated like a failed read: the
 * file is reported and moved away.
 */
#include "modules/events_core/toolkit/CommonEventDataProviderBase.h"

#include "modules/common/files/ModuleFolder.h"
#include "modules/events_core/analytics/EventsCoreAnalytics.h"

namespace quillora::events {

void CommonEventDataFile::Initialize(std::string analyticsSubject, std::string path) {
    _analyticsSubject = std::move(analyticsSubject);
    _path = std::move(path);
}

bool CommonEventDataFile::Read(const Parse& parse) const {
    const FilesRoot files = _provider.Syncable();
    // A file that isn't there is the normal first start, so nothing is reported.
    if (!files.IsFileExists(_path)) return false;
    const auto giveUp = [&](ExceptionReason reason, const std::string& message) {
        EventsCoreAnalytics::GameHandledExceptionInternal(_path, reason, _analyticsSubject, message);
        // Receives the error of the move, which isn't reported: the result is false whether or not
        // the file could be moved.
        std::string staysWhereItIs;
        files.TryMove(_path, _path + modules::ModuleFolder::DamagedSuffix, staysWhereItIs);
        return false;
    };
    Bytes bytes;
    std::string error;
    if (!files.TryGetFileBytes(_path, bytes, error)) return giveUp(ExceptionReason::read_exception, error);
    if (bytes.empty()) return giveUp(ExceptionReason::read_exception, "data bytes are empty");
    return parse(bytes, error) || giveUp(ExceptionReason::parse_error, "deserialize error: " + error);
}

void CommonEventDataFile::Write(const Bytes& bytes) const {
    // This text is reported only for empty bytes, where the `||` stops before the save is tried.
    std::string error = "data bytes are empty";
    if (bytes.empty() || !_provider.Syncable().TrySaveFile(_path, bytes, error))
        EventsCoreAnalytics::GameHandledExceptionInternal(_path, ExceptionReason::write_exception, _analyticsSubject,
                                                          error);
}

}  // namespace quillora::events
