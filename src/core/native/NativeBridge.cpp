/*
 * Looks native methods up by class and name in one table, which the whole process shares and a
 * mutex guards.
 */
#include "core/native/NativeBridge.h"

#include <map>
#include <mutex>

namespace quillora::core {

namespace {
struct Table {
    std::mutex mutex;
    std::map<std::string, std::map<std::string, NativeBridge::Method>> classes;
};
Table& table() {
    static Table table;
    return table;
}
}  // namespace

void NativeBridge::Register(const std::string& className, const std::string& method, Method call) {
    std::lock_guard lock(table().mutex);
    table().classes[className][method] = std::move(call);
}

engine::Value NativeBridge::CallStatic(const std::string& className, const std::string& method,
                                       std::vector<Argument> arguments) {
    // Copied out so that it runs after the lock is released: a method that itself registers or
    // calls another would otherwise lock the same mutex twice.
    Method call;
    {
        std::lock_guard lock(table().mutex);
        const auto& methods = table().classes[className];
        const auto found = methods.find(method);
        if (found == methods.end()) throw NativeException("There is no native method " + className + "." + method);
        call = found->second;
    }
    return call(arguments);
}

}  // namespace quillora::core
