#include "platform/native/NativeMessage.h"

#include "engine/base/Value.h"

namespace quillora::platform {

std::optional<std::string> ReadText(const std::string& data, std::string_view member) {
    try {
        const engine::Value message = engine::Value::parse(data);
        const engine::Value* text = message.find(member);
        return text && text->isString() ? std::optional(text->asString()) : std::nullopt;
    } catch (const engine::ValueError&) {
        return std::nullopt;
    }
}

}  // namespace quillora::platform
