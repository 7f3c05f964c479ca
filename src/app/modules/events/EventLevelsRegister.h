#pragma once

#include "app/modules/events/EventsCoreContentProvider.h"

namespace quillora::app {

/// Which levels each event has brought onto the device, in whatever language or version. It is kept in files, as an
/// event may end at a start at which its package is never opened.
struct EventLevelsRegister {
    using Catalog = EventsCoreContentProvider::Catalog;

    /// Answers those that are new to the event; none when they couldn't be noted.
    static std::vector<kelda::vexa::VexaLevel> Add(EventKey event, const Catalog& catalog);
    /// Forgets the event, and answers those of its levels that no other event has.
    static Catalog Remove(EventKey event);
};

}  // namespace quillora::app
