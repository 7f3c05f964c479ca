/*
 * Builds an analytics event as JSON text and hands it to the Android plug-ins by static calls.
 * Create borrows a builder from a shared pool and opens the object, the Add methods append
 * members, and Send closes it, passes the event on and gives the builder back. SendEvent turns a
 * ready list of parameters into JSON without borrowing a builder. A missing event name or key is
 * itself reported, as a game_handled_exception event. Threads share the pool under a lock, but a
 * borrowed builder has no lock of its own.
 */
#include "platform/analytics/QuilloraAnalytics.h"

#include "core/log/Tag.h"
#include "platform/native/AndroidInvoker.h"
#include "platform/native/NimboDispatcher.h"

namespace quillora::platform {

namespace {

const log::Tag Tag{"[analytics]"};

constexpr bool IsSpecialChar(char c) {
    return std::string_view("\b\t\n\r\"\\").find(c) != std::string_view::npos;
}

/// A failure of the one who sends events.
void AnalyticException(const std::string& message) {
    // This report has a fixed event name and fixed keys, none of them empty, so it passes the
    // check that led here and can't call itself again.
    QuilloraAnalytics::WrappersException("analytic", HandledExceptionReason::invalid_value, {}, message);
}

enum class ParamName { event_id, key, value };
ENUM_NAMES(ParamName, event_id, key, value)

/// Reports a missing name together with the one who left it out.
bool IsParamValueValid(OptionalText value, ParamName name, std::string_view clientCaller,
                       std::string_view wrapperCaller) {
    if (value && !value->empty()) return true;
    // An empty event name sent by LevelEnd gives "event_id is empty, caller: LevelEnd/SendEvent".
    // With no client caller the slash goes too, as in "key is null, caller: AddParam".
    AnalyticException(fmt::format("{} is {}, caller: {}{}{}", engine::enumName(name), value ? "empty" : "null",
                                  clientCaller, clientCaller.empty() ? "" : "/", wrapperCaller));
    return false;
}

// An event without a name doesn't reach the plug-in; the report about it goes out instead.
void SendJson(OptionalText eventId, const std::string& json, std::string_view callerName) {
    if (IsParamValueValid(eventId, ParamName::event_id, callerName, "SendEvent"))
        AndroidInvoker::CallStatic(AndroidModule::Analytics, "AnalyticsSendEvent", AndroidInvoker::NoLogTag,
                                   std::string(*eventId), json);
}

}  // namespace

/// Keeps the builders, as events are sent all the time.
class EventsPool {
public:
    static EventsPool& Shared() {
        static EventsPool pool;
        return pool;
    }

    QuilloraAnalytics& GetFromPool() {
        std::lock_guard lock(_lock);
        // All builders are out, so the pool doubles: 4, 8, 16. References handed out earlier stay
        // valid, because the vector moves the pointers and not the builders.
        if (_index == _pool.size()) Grow(_pool.size() * 2);
        return *_pool[_index++];
    }
    void ReturnToPool(const QuilloraAnalytics& builder) {
        std::lock_guard lock(_lock);
        const auto out = _pool.begin() + _index;
        // Only the part that is out is searched, so a builder that is already back changes
        // nothing.
        const auto found = std::find_if(_pool.begin(), out, [&](const auto& other) { return other.get() == &builder; });
        // The returned builder changes places with the last one that is out, which keeps the free
        // ones together at the end. With A, B, C out, returning A gives C, B out and A free at
        // index 2.
        if (found != out) std::swap(*found, _pool[--_index]);
    }

private:
    EventsPool() { Grow(4); }
    void Grow(std::size_t capacity) {
        while (_pool.size() < capacity)
            _pool.emplace_back(std::make_unique<QuilloraAnalytics>())->_builder.reserve(1024);
    }

    // Guards the vector and the index, not the contents of the builders.
    std::mutex _lock;
    std::vector<std::unique_ptr<QuilloraAnalytics>> _pool;  // those that are out stand first
    // How many builders are out, and so also the place of the next free one.
    std::size_t _index = 0;
};

QuilloraAnalytics& QuilloraAnalytics::Create(OptionalText eventId) {
    QuilloraAnalytics& builder = EventsPool::Shared().GetFromPool();
    // A builder comes back from the pool with its last event still in it, so all three fields are
    // set anew.
    builder._builder = "{";
    // Copied into a string of its own, so the caller's text needn't live until Send.
    builder._eventId = eventId;
    builder._isFirst = true;
    return builder;
}

bool QuilloraAnalytics::BeginParam(OptionalText key, std::string_view caller) {
    // Left before anything is written, so a rejected key leaves neither a comma nor a change to
    // _isFirst behind.
    if (!IsParamValueValid(key, ParamName::key, {}, caller)) return false;
    // The first parameter finds true and writes no comma, the later ones find false. Two
    // parameters give {"count":5,"name":"x" until Send adds the closing brace.
    if (!std::exchange(_isFirst, false)) _builder += ',';
    _builder.append("\"").append(*key).append("\":");
    return true;
}

QuilloraAnalytics& QuilloraAnalytics::AddParamWithValidation(OptionalText key, OptionalText text) {
    // An absent text skips the filter and is written as an empty text, so the key still appears.
    return text ? AddParam(key, RemoveInvalidJsonFieldSymbols(*text)) : AddParam(key, text);
}

QuilloraAnalytics& QuilloraAnalytics::AddJson(OptionalText key, OptionalText json) {
    if (BeginParam(key, "AddJson")) _builder += json && !json->empty() ? *json : "{}";
    return *this;
}

void QuilloraAnalytics::Send(bool withConsentParams, std::string_view callerName) {
    // Its destructor gives the builder back on every way out, even when a call throws. That comes
    // after the sending, which still reads _builder and _eventId. A report made meanwhile borrows
    // another builder.
    struct Return {
        QuilloraAnalytics& builder;
        ~Return() { EventsPool::Shared().ReturnToPool(builder); }
    } whateverHappens{*this};
    _builder += '}';
    if (!withConsentParams)
        SendJson(_eventId, _builder, callerName);
    else if (IsParamValueValid(_eventId, ParamName::event_id, callerName, "SendEvent"))
        AndroidInvoker::CallStatic(AndroidModule::Consent, "SendEventWithConsentParams", Tag, *_eventId);
}

void QuilloraAnalytics::SendEvent(OptionalText eventId, const Parameters& parameters, std::string_view callerName) {
    // DictionaryToJson gives an empty text for no parameters, so the empty object is written here.
    SendJson(eventId, parameters.empty() ? "{}" : DictionaryToJson(parameters), callerName);
}

void QuilloraAnalytics::SetCommonParam(const std::string& key, const std::string& value) {
    AndroidInvoker::CallStatic(AndroidModule::Analytics, "AnalyticsSetProperty", AndroidInvoker::NoLogTag, key, value);
}
void QuilloraAnalytics::RemoveCommonParam(const std::string& key) {
    AndroidInvoker::CallStatic(AndroidModule::Analytics, "AnalyticsRemoveProperty", AndroidInvoker::NoLogTag, key);
}
void QuilloraAnalytics::LogToFirebase(const std::string& log) {
    AndroidInvoker::CallStatic(AndroidModule::Crashlytics, "LogToFirebase", Tag, log);
}
void QuilloraAnalytics::SetFirebaseCustomValue(const std::string& key, const std::string& value) {
    AndroidInvoker::CallStatic(AndroidModule::Crashlytics, "SetFirebaseCustomValue", Tag, key, value);
}

void QuilloraAnalytics::HandledException(OptionalText module, OptionalText source, OptionalText reason,
                                         OptionalText version, OptionalText object, OptionalText message) {
    // Module, source and reason are always present, as an empty text if absent. Object, message
    // and version are left out altogether when absent.
    Create("game_handled_exception")
        .AddParam("module", module)
        .AddParam("source", source)
        .AddParam("reason", reason)
        .AddParamIfNotNull("object", object)
        .AddParamIfNotNull("message", message)
        .AddParamIfNotNull("version", version)
        .Send(false, "HandledException");
}

void QuilloraAnalytics::WrappersException(OptionalText source, HandledExceptionReason reason, OptionalText object,
                                          OptionalText message) {
    HandledException("wrapper", source, reason, NimboDispatcher::WrapperVersion, object, message);
}

std::string QuilloraAnalytics::RemoveInvalidJsonFieldSymbols(std::string_view text) {
    std::string kept(text);
    // Characters are dropped, not replaced: a"b becomes ab.
    std::erase_if(kept, IsSpecialChar);
    return kept;
}

std::string QuilloraAnalytics::DictionaryToJson(const Parameters& parameters) {
    std::string json;
    for (const auto& [name, value] : parameters) {
        // An empty text marks the first member, which gets the opening brace where later ones get
        // a comma. A count of 5 and a name x give {"count":5,"name":"x"}.
        json.append(json.empty() ? "{\"" : ",\"").append(name).append("\":");
        WriteValue(json, value);
    }
    return json.empty() ? json : json + '}';
}

void QuilloraAnalytics::WriteText(std::string& out, OptionalText text) {
    out += '"';
    // An absent text is written as a pair of quotes. The bytes of a multi-byte UTF-8 character
    // never equal one of the cases below, so they pass through unchanged.
    for (const char c : text.value_or("")) {
        switch (c) {
            case '\t':
                out += "\\t";
                break;
            case '\n':
                out += "\\n";
                break;
            case '\r':
                out += "\\r";
                break;
            case '"':
                out += "\\\"";
                break;
            case '\\':
                out += "\\\\";
                break;
            default:
                out += c;
        }
    }
    out += '"';
}

void QuilloraAnalytics::WriteValue(std::string& out, core::DateTime time) {
    // Month before day, each padded to two digits, so the seventh of March starts with 03/07. No
    // time zone is written.
    out += fmt::format("\"{:02}/{:02}/{:04} {:02}:{:02}:{:02}\"", time.Month(), time.Day(), time.Year(), time.Hour(),
                       time.Minute(), time.Second());
}

void QuilloraAnalytics::WriteValue(std::string& out, const engine::Value& value) {
    // Text is quoted and escaped, and null becomes an empty text like an absent value. The rest is
    // written bare, as its own text.
    if (value.isString())
        WriteText(out, value.asString());
    else if (value.isNull())
        WriteText(out, {});
    else
        out += value.text();
}

}  // namespace quillora::platform
