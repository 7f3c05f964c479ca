#pragma once

namespace quillora::core {

/// Calls off everything that still waits for a service, when the application ends. A wait keeps what its callback has
/// captured alive, and would wake in the next application of the same process.
void StopAllWaits();

}  // namespace quillora::core
