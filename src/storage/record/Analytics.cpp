/*
 * Turns serializer failures into one kind of analytics event: an absent record sends the stack of
 * the call, an exception its text and the stack of its throw.
 */
#include "platform/analytics/QuilloraAnalytics.h"

#include "engine/base/StackTrace.h"
#include "storage/record/GeneratedContainer.h"

namespace quillora::storage {

namespace {

void report(const std::string& source, std::optional<std::string_view> object, const std::string& message) {
    platform::QuilloraAnalytics::Create("game_handled_exception")
        .AddParam("module", "serializer")
        .AddParam("version", "1.4.0")
        .AddParam("source", source)
        .AddParam("reason", "serialize_error")
        .AddParamIfNotNull("object", object)
        .AddParam("message", message)
        .Send(false, "SendGameHandledException");
}

}  // namespace

void LogNullRef(std::string_view record) {
    report(fmt::format("[NimboSerializer] NullRef type: {}", record), {}, engine::currentStack());
}
void LogException(const std::exception& error) {
    // The exception's text goes out as the object, since the stack already takes the message.
    report("[NimboSerializer] Exception:", error.what(), engine::stackOfThrow(error));
}

}  // namespace quillora::storage
