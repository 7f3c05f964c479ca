#pragma once

#include "net/HandledFailure.h"

namespace quillora::qlcs {

struct QlcsAnalytics {
    static constexpr std::string_view Module = "qlcs", Version = "1.3.0";

    static void SendGameHandledException(platform::HandledExceptionReason reason, std::string_view object,
                                         std::string_view message) {
        net::HandledFailure{Module, Version, Module, engine::enumName(reason), object, message}.Send();
    }
};

}  // namespace quillora::qlcs
