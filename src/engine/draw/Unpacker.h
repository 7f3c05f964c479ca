#pragma once

#include <deque>
#include <unordered_map>

#include "engine/draw/Picture.h"
#include "engine/motion/Routine.h"
#include "engine/platform/Tasks.h"

namespace engine {

class Texture;

/// Unpacks pictures on a few other threads before they are drawn, so that a window full of them opens without a jerk.
/// For the main thread.
class Unpacker {
public:
    /// A picture, and copies of it down to a single pixel, each half as large as the one before.
    using Copies = std::vector<Picture>;
    using Unpacked = std::shared_ptr<const Copies>;

    /// `unpack` makes the picture, on another thread.
    void add(const Texture* texture, std::function<Copies()> unpack);
    /// None when it isn't here any more, or has failed; waits for one that is on its way.
    Unpacked take(const Texture* texture);
    void forget(const Texture* texture) { _pictures.erase(texture); }

private:
    struct Job {
        std::function<Copies()> unpack;
        Completion<Unpacked> done;
    };
    struct Queue {
        std::mutex mutex;
        std::deque<Job> jobs;
        int threads = 0;
    };

    static void work(const std::shared_ptr<Queue>& queue);
    Routine forgetUndrawn();

    std::unordered_map<const Texture*, Task<Unpacked>> _pictures;
    const std::shared_ptr<Queue> _queue = std::make_shared<Queue>();
    RoutineHandle _forgetting;
};

}  // namespace engine
