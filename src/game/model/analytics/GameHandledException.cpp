/*
 * Condenses an exception into one line and passes records of survived failures on to analytics.
 * The line joins a short name for the kind of error, its text and the first line of the stack
 * where it was thrown, then is cut to a length in bytes.
 */
#include "game/model/analytics/GameHandledException.h"

#include "engine/base/Ref.h"
#include "engine/base/StackTrace.h"
#include "platform/analytics/QuilloraAnalytics.h"

namespace quillora::game {

namespace {

template <class Error>
bool Is(const std::exception& error) {
    return dynamic_cast<const Error*>(&error) != nullptr;
}

/// As analytics knows them; empty for a kind of error that says nothing.
std::string GetExceptionShortName(const std::exception& error) {
    if (Is<std::bad_optional_access>(error) || Is<std::bad_function_call>(error)) return "NullRef";
    if (Is<engine::MissingReference>(error)) return "MissRef";
    // Compares the exact type, here and for logic_error: a cast would also match derived classes,
    // and std::length_error, for one, would be reported as InvOp.
    if (typeid(error) == typeid(std::out_of_range)) return "Index";
    if (Is<std::invalid_argument>(error)) return "Arg";
    if (typeid(error) == typeid(std::logic_error)) return "InvOp";
    if (Is<engine::ValueError>(error)) return "Gamebox";

    constexpr std::string_view Ending = "Exception";
    std::string type = engine::readableName(typeid(error).name());
    // Without a colon rfind gives npos, and npos + 1 is 0, so nothing is erased.
    // "a::LoadException" ends up as "Load".
    type.erase(0, type.rfind(':') + 1);
    return type.ends_with(Ending) ? type.substr(0, type.size() - Ending.size()) : "";
}

}  // namespace

std::string GetExceptionSummary(const std::exception& error, std::size_t maxLength) {
    std::string summary = GetExceptionShortName(error) + " | " + error.what();
    const std::string stack = engine::stackOfThrow(error);
    if (const auto place = stack.substr(0, stack.find('\n')); !place.empty()) summary += " at " + place;
    // Past this line summary[maxLength] exists. If a two-byte UTF-8 character fills bytes 127 and
    // 128, a limit of 128 steps back to 127 and drops it whole.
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
