#include "platform/wrappers/WrapperContext.h"

namespace quillora::platform {

core::ContextBase& WrapperContext::Context() {
    static core::ContextBase context;
    return context;
}

}  // namespace quillora::platform
