/*
 * Turns a failed package download into text: the server's Url, ServerCode and Message are nested
 * under InternalFallBackData, with the FileId of the package beside them.
 */
#include "modules/daily_challenge/content/Failures.h"

#include "engine/base/Value.h"

namespace quillora::daily {

std::string PackageFallbackData::ToString() const {
    auto server = engine::Value::object(), all = engine::Value::object();
    server.set("Url", InternalFallBackData.Url);
    server.set("ServerCode", InternalFallBackData.ServerCode);
    server.set("Message", InternalFallBackData.Message);
    all.set("InternalFallBackData", server);
    all.set("FileId", FileId);
    return all.text();
}

}  // namespace quillora::daily
