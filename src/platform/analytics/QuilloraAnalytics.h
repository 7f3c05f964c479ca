#pragma once

#include <cmath>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/extensions/Unicode.h"
#include "core/time/DateTime.h"
#include "engine/base/Reflect.h"
#include "engine/base/Value.h"

namespace quillora::platform {

enum class HandledExceptionReason {
    no_data,
    invalid_value,
    parse_error,
    no_file,
    read_exception,
    write_exception,
    download_error
};
ENUM_NAMES(HandledExceptionReason, no_data, invalid_value, parse_error, no_file, read_exception, write_exception,
           download_error)

/// A text that may be absent, which is not the same as empty.
using OptionalText = std::optional<std::string_view>;

/// One analytics event on its way to the plug-in, and the only road there:
///
///     QuilloraAnalytics::Create("level_end").AddParam("count", 5).AddParam("name", "x").Send(false, "LevelEnd");
///
/// `Send` ends the event; it must not be touched afterwards. Any thread may send events, each event belongs to one.
class QuilloraAnalytics {
public:
    /// Names and values of one event in their order.
    using Parameters = std::vector<engine::Value::Member>;

    static QuilloraAnalytics& Create(OptionalText eventId);
    /// By the name of an enumeration's member.
    template <class Id>
        requires std::is_enum_v<Id>
    static QuilloraAnalytics& Create(Id eventId) {
        return Create(EnumText(eventId));
    }

    /// Numbers and truth values are written bare, everything else as text: enumerations by their members' names, an
    /// absent value as an empty text. A parameter without a key is left out and reported.
    template <class T>
    QuilloraAnalytics& AddParam(OptionalText key, const T& value) {
        if (BeginParam(key, "AddParam")) WriteValue(_builder, value);
        return *this;
    }
    template <class T, class Predicate>
        requires std::is_invocable_r_v<bool, Predicate, const T&>
    QuilloraAnalytics& AddOptionalParam(OptionalText name, Predicate predicate, const T& value) {
        return AddOptionalParam(name, predicate(value), value);
    }
    template <class T>
    QuilloraAnalytics& AddOptionalParam(OptionalText name, bool isNeedToAdd, const T& value) {
        return isNeedToAdd ? AddParam(name, value) : *this;
    }
    QuilloraAnalytics& AddParamIfNotNull(OptionalText key, OptionalText text) {
        return AddOptionalParam(key, text.has_value(), text);
    }
    /// Without the characters that JSON escapes.
    QuilloraAnalytics& AddParamWithValidation(OptionalText key, OptionalText text);
    /// Takes the JSON text as it is; none is an empty object.
    QuilloraAnalytics& AddJson(OptionalText key, OptionalText json);

    /// With consent parameters only the event's name goes out, and the consent plug-in adds what it knows.
    void Send(bool withConsentParams, std::string_view callerName);

    static void SendEvent(OptionalText eventId, const Parameters& parameters, std::string_view callerName);

    /// Attached by the plug-in to every later event.
    static void SetCommonParam(const std::string& key, const std::string& value);
    static void RemoveCommonParam(const std::string& key);
    /// For the crash reports.
    static void LogToFirebase(const std::string& log);
    static void SetFirebaseCustomValue(const std::string& key, const std::string& value);

    /// "game_handled_exception": a failure that was handled and survived. The last parameters are sent only when given.
    static void HandledException(OptionalText module, OptionalText source, OptionalText reason, OptionalText version,
                                 OptionalText object = {}, OptionalText message = {});
    static void HandledException(OptionalText module, OptionalText source, HandledExceptionReason reason,
                                 OptionalText version, OptionalText object = {}, OptionalText message = {}) {
        HandledException(module, source, EnumText(reason), version, object, message);
    }
    static void GameHandledException(OptionalText source, OptionalText reason, OptionalText object = {},
                                     OptionalText message = {}) {
        HandledException("game", source, reason, {}, object, message);
    }
    static void GameHandledException(OptionalText source, HandledExceptionReason reason, OptionalText object = {},
                                     OptionalText message = {}) {
        GameHandledException(source, EnumText(reason), object, message);
    }
    /// For the services on the plug-ins.
    static void WrappersException(OptionalText source, HandledExceptionReason reason, OptionalText object = {},
                                  OptionalText message = {});

    static std::string RemoveInvalidJsonFieldSymbols(std::string_view text);
    /// Empty for no parameters.
    static std::string DictionaryToJson(const Parameters& parameters);
    /// The member's name, or its number when it has none.
    template <class E>
    static std::string EnumText(E value) {
        const std::string_view name = engine::enumName(value);
        return name.empty() ? fmt::format("{}", static_cast<std::int64_t>(value)) : std::string(name);
    }

private:
    friend class EventsPool;

    /// Writes the key; false when it is none.
    bool BeginParam(OptionalText key, std::string_view caller);

    static void WriteText(std::string& out, OptionalText text);
    static void WriteValue(std::string& out, core::DateTime time);
    static void WriteValue(std::string& out, const engine::Value& value);
    template <class T>
    static void WriteValue(std::string& out, const T& value) {
        if constexpr (std::is_same_v<T, bool>)
            out += value ? "true" : "false";
        else if constexpr (std::is_same_v<T, char>)
            WriteText(out, std::string_view(&value, 1));
        else if constexpr (std::is_same_v<T, char16_t>)
            WriteText(out, extensions::ToUtf8(value));
        else if constexpr (std::is_integral_v<T>)
            out += std::to_string(value);
        else if constexpr (std::is_floating_point_v<T>)  // JSON knows no infinity
            std::isfinite(value) ? void(out += fmt::format("{}", value)) : WriteText(out, fmt::format("{}", value));
        else if constexpr (std::is_enum_v<T>)
            WriteText(out, EnumText(value));
        else if constexpr (std::is_convertible_v<const T&, std::string_view>)
            WriteText(out, value);
        else if constexpr (requires { value.has_value(); })
            value ? WriteValue(out, *value) : WriteText(out, {});
        else
            WriteText(out, fmt::format("{}", value));
    }

    std::string _builder;
    std::optional<std::string> _eventId;
    bool _isFirst = true;
};

}  // namespace quillora::platform
