#pragma once

namespace EngQueue {
// All transparent geometry shares one render queue, whatever its depth.
constexpr int RenderQueueForZ(float /*zDepth*/) { return 3000; }
} // namespace EngQueue
