/*
 * Holds the shared context and the settings provider as function-local statics, so each is built
 * on first use, whichever service asks first.
 */
#include "platform/wrappers/WrapperContext.h"

#include "core/data/PlayerPrefsDataProvider.h"

namespace quillora::platform {

core::ContextBase& WrapperContext::Context() {
    static core::ContextBase context;
    return context;
}

data_management::IDataProvider& WrapperContext::GetDataProvider() {
    static data_management::PlayerPrefsDataProvider provider(std::make_shared<json::GameboxJsonProvider>());
    return provider;
}

}  // namespace quillora::platform
