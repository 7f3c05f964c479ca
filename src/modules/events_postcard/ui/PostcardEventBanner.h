#pragma once

#include "modules/events_core/banners/CommonEventBanner.h"

namespace quillora::postcard {

class PostcardEventBanner : public events::CommonEventBanner {
    REFLECT(PostcardEventBanner, (events::CommonEventBanner))
};

}  // namespace quillora::postcard
