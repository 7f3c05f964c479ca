/*
 * Puts a wrapper around a function before the native bridge gets it, so that a call which returns
 * leaves its name, arguments and answer in the journal.
 */
#include "platform/standin/Plugin.h"

#include "platform/standin/Journal.h"

namespace quillora::platform::standin {

void Plugin::Register(const std::string& method, core::NativeBridge::Method call) const {
    // "com.quillora.gamebox.RateUsHelper" is cut to "RateUsHelper"; without a dot, npos + 1 wraps
    // to 0 and keeps the whole name.
    const std::string name = _className.substr(_className.rfind('.') + 1) + "." + method;
    core::NativeBridge::Register(_className, method, [name, call = std::move(call)](const Arguments& arguments) {
        auto written = engine::Value::array();
        for (const auto& argument : arguments)
            if (const auto* value = std::get_if<engine::Value>(&argument)) written.add(Journal::Readable(*value));
        const engine::Value answer = call(arguments);
        Journal::Write({{"call", name}, {"arguments", written}, {"answer", answer}});
        return answer;
    });
}

}  // namespace quillora::platform::standin
