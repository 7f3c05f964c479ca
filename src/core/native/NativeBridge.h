#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

#include "engine/base/Value.h"

namespace quillora::core {

struct NativeException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// The way to the native side: static methods by the names of their class and themselves. On a device they are the
/// platform's; here, whoever stands in for a native class registers its methods.
class NativeBridge {
public:
    /// Something the native side calls back: a method's name and its arguments.
    using Listener = std::function<void(const std::string& method, const std::vector<engine::Value>& arguments)>;
    using Argument = std::variant<engine::Value, Listener>;
    using Method = std::function<engine::Value(const std::vector<Argument>& arguments)>;

    /// Replaces a method of the same name.
    static void Register(const std::string& className, const std::string& method, Method call);

    /// Throws a NativeException when there is no such method.
    static engine::Value CallStatic(const std::string& className, const std::string& method,
                                    std::vector<Argument> arguments = {});
    /// A static field, which is registered like a method without arguments.
    static engine::Value GetStatic(const std::string& className, const std::string& field) {
        return CallStatic(className, field);
    }
};

}  // namespace quillora::core
