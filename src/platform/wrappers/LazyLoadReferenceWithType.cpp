/*
 * Turns the stored type name into a type and looks the object up under it; an unknown type or an
 * unset object gives null.
 */
#include "platform/wrappers/LazyLoadReferenceWithType.h"

#include "engine/app/Application.h"
#include "engine/assets/Assets.h"

namespace quillora::platform {

engine::Asset* LazyLoadReferenceWithType::asset() const {
    const engine::TypeInfo* type = GetObjectType();
    return type && isSet() ? engine::app().assets().find(_object, *type) : nullptr;
}

}  // namespace quillora::platform
