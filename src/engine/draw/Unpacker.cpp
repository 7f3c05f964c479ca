/*
 * Lets up to four background tasks work through a queue of pictures, while `_pictures` keeps a
 * handle to each result. `add` files both, `work` completes the job, and `take` removes the handle
 * and waits for it. The tasks share ownership of the queue, so it stays alive while they run.
 */
#include "engine/draw/Unpacker.h"

#include "engine/app/Application.h"
#include "engine/base/Log.h"

namespace engine {

namespace {
constexpr int MostThreads = 4;
}

void Unpacker::add(const Texture* texture, std::function<Copies()> unpack) {
    Job job{std::move(unpack), {}};
    _pictures[texture] = job.done.task();
    {
        std::lock_guard lock(_queue->mutex);
        _queue->jobs.push_back(std::move(job));
        if (_queue->threads < MostThreads) {
            ++_queue->threads;
            app().tasks().run([queue = _queue] { work(queue); });
        }
    }
    // Each new picture starts the wait for all of them again.
    _forgetting.stop();
    _forgetting = app().routines().start(forgetUndrawn());
}

void Unpacker::work(const std::shared_ptr<Queue>& queue) {
    while (true) {
        std::unique_lock lock(queue->mutex);
        // Counted down under the lock that `add` holds while it queues, so no job is left behind
        // by a worker that is just leaving.
        if (queue->jobs.empty()) return void(--queue->threads);
        Job job = std::move(queue->jobs.front());
        queue->jobs.pop_front();
        lock.unlock();
        const auto unpack = [&] { return std::make_shared<const Copies>(job.unpack()); };
        job.done.completeWith(unpack);
    }
}

Unpacker::Unpacked Unpacker::take(const Texture* texture) {
    const auto found = _pictures.extract(texture);
    Unpacked picture;
    if (found) guarded([&] { picture = found.mapped().get(); });
    return picture;
}

/// What nobody has drawn by then, as pages that are turned later, only takes room. It can be unpacked again.
Routine Unpacker::forgetUndrawn() {
    constexpr float Patience = 3;
    co_await seconds(Patience);
    _pictures.clear();
}

}  // namespace engine
