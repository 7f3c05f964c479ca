#pragma once

#include <functional>

#include "engine/base/Log.h"
#include "engine/object/Object.h"

namespace quillora::ui {

/// How a host calls its widgets, of either base. One that fails goes, as its event's package may lack a part of it; the
/// player still gets the result.
template <class Widget, class Call, class... Values>
void TellWidget(engine::Ref<Widget> widget, Call call, const Values&... values) {
    if (widget && !engine::guarded([&] { std::invoke(call, *widget, values...); }) && widget)
        widget->object().destroy();
}

}  // namespace quillora::ui
