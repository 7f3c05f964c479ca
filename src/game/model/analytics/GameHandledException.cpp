#include "game/model/analytics/GameHandledException.h"

#include "engine/base/StackTrace.h"
#include "platform/analytics/QuilloraAnalytics.h"

namespace quillora::game {

std::string GetExceptionSummary(const std::exception& error, std::size_t maxLength) {
    std::string type = engine::readableName(typeid(error).name());
    type.erase(0, type.rfind(':') + 1);
    std::string summary = type + " | " + error.what();
    const std::string stack = engine::stackOfThrow(error);
    if (const auto place = stack.substr(0, stack.find('\n')); !place.empty()) summary += " at " + place;
    if (summary.size() <= maxLength) return summary;
    // Not in the middle of a character.
    while (maxLength > 0 && (summary[maxLength] & 0xC0) == 0x80) --maxLength;
    return summary.substr(0, maxLength);
}

std::string GameHandledExceptionData::ToString() const {
    return fmt::format("GameHandledException: \nSource: {}\nReason: {}\nObject: {}\nMessage: {}\n", Source.value_or(""),
                       engine::enumName(Reason), Obj.value_or(""), Message.value_or(""));
}

void SendGameHandledException(const GameHandledExceptionData& data) {
    if (data.IsEmpty()) return;
    platform::QuilloraAnalytics::GameHandledException(data.Source, engine::enumName(data.Reason), data.Obj,
                                                      data.Message);
}

}  // namespace quillora::game
