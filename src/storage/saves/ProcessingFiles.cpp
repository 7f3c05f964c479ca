#include "storage/saves/ProcessingFiles.h"

namespace quillora::storage {

ProcessingFiles::Turn ProcessingFiles::Register(const std::string& fullPath) {
    Turn turn;
    turn._queue = this;
    turn._fullPath = fullPath;
    turn._ended = std::make_unique<engine::Completion<>>();
    std::lock_guard lock(_mutex);
    auto& last = _processingTaskByFile[fullPath];
    turn._previous = std::exchange(last, {turn._ended.get(), turn._ended->task()}).second;
    return turn;
}

ProcessingFiles::Turn::~Turn() {
    if (!_ended) return;
    {
        std::lock_guard lock(_queue->_mutex);
        const auto last = _queue->_processingTaskByFile.find(_fullPath);
        if (last->second.first == _ended.get()) _queue->_processingTaskByFile.erase(last);
    }
    _ended->complete();
}

void ProcessingFiles::WaitQueueSync(const std::string& fullPath) {
    engine::Task<> last;
    {
        std::lock_guard lock(_mutex);
        if (const auto found = _processingTaskByFile.find(fullPath); found != _processingTaskByFile.end())
            last = found->second.second;
    }
    if (last) last.wait();
}

}  // namespace quillora::storage
