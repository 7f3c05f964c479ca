/*
 * Holds the current configuration in memory and mirrors it in a file. ReadCachedMasterConfig fills
 * it from that file, and an answer of the service replaces it when the content differs.
 * RequestCachedMasterConfig announces only what is in memory, so the file has to be read before
 * it.
 */
#include "modules/events_core/config/SubControllerMasterConfig.h"

#include "modules/events_core/EventsController.h"
#include "modules/events_core/config/ServiceAnswers.h"
#include "modules/events_core/files/PathFilesUtils.h"

namespace quillora::events {

namespace {

constexpr char FileName[] = "master_config";

void Report(ExceptionReason reason, const char* subject, const std::string& message) {
    EventsCoreAnalytics::GameHandledExceptionInternal(FileName, reason, subject, message);
}

}  // namespace

void SubControllerMasterConfig::Initialize() {
    _controller.SessionStateChanged.subscribe(this, [this](platform::NimboSessionState state) {
        if (state == platform::NimboSessionState::started) RequestMasterConfig();
    });
}

void SubControllerMasterConfig::ReadCachedMasterConfig() {
    const FilesRoot files = PathFilesUtils::Downloadable();
    // A missing file isn't reported, unlike one that can't be read, is empty or doesn't parse.
    if (!files.IsFileExists(FileName)) return;
    Bytes bytes;
    std::string error;
    if (!files.TryGetFileBytes(FileName, bytes, error))
        Report(ExceptionReason::read_exception, "cached_config", error);
    else if (bytes.empty())
        Report(ExceptionReason::no_data, "cached_config", "file bytes are null");
    else if (!EventsCoreSerializer::TryDeserialize(bytes, _masterConfig, &error))
        Report(ExceptionReason::parse_error, "cached_config", error);
}

void SubControllerMasterConfig::RemoveCachedMasterConfig() {
    std::string ignored;
    PathFilesUtils::Downloadable().TryRemoveFile(FileName, ignored);
}

void SubControllerMasterConfig::RequestCachedMasterConfig() {
    if (_masterConfig) MasterConfigReceived.raise(*_masterConfig, true, false);
}

void SubControllerMasterConfig::RequestMasterConfig() {
    _controller.Network().RequestMasterConfig([this](const RequestResult& result) { OnMasterConfigReceived(result); });
}

void SubControllerMasterConfig::OnMasterConfigReceived(const RequestResult& result) {
    auto received = ReadAnswer<MasterConfig>(result, "config",
                                             fmt::format("response code: {}. parse exception: ", result.ResponseCode));
    // After a failed request the old configuration stays and nothing is raised; ReadAnswer has
    // already reported why.
    if (!received) return;
    // Worked out before the move below, as both the saving and the event need it. An empty
    // _masterConfig differs from any answer, so the first one counts as changed.
    const bool isChanged = received != _masterConfig;
    if (isChanged) {
        _masterConfig = std::move(received);
        // The bytes are saved just as they came, so the cached file is read back by the same
        // deserializer. If that fails, the new configuration is still used.
        if (std::string error; !PathFilesUtils::Downloadable().TrySaveFile(FileName, result.Data, error))
            Report(ExceptionReason::write_exception, "config", error);
    }
    // An unchanged answer is announced too, with the object that was already held.
    MasterConfigReceived.raise(*_masterConfig, false, isChanged);
}

}  // namespace quillora::events
