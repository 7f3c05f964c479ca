#include "core/native/NativeBridge.h"

#include <map>
#include <mutex>

namespace quillora::core {

namespace {
struct Table {
    std::mutex mutex;
    std::map<std::pair<std::string, std::string>, NativeBridge::Method> methods;
};
Table& table() {
    static Table table;
    return table;
}
}  // namespace

void NativeBridge::Register(const std::string& className, const std::string& method, Method call) {
    std::lock_guard lock(table().mutex);
    table().methods[{className, method}] = std::move(call);
}

engine::Value NativeBridge::CallStatic(const std::string& className, const std::string& method, std::vector<Argument> arguments) {
    Method call;
    {
        std::lock_guard lock(table().mutex);
        const auto found = table().methods.find({className, method});
        if (found == table().methods.end()) throw NativeException("There is no native method " + className + "." + method);
        call = found->second;
    }
    return call(arguments);
}

}  // namespace quillora::core
