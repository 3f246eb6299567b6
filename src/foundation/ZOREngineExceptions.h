#pragma once

namespace ZOR {

// From now on, exceptions that the engine catches, so that the game goes on, reach the crash reporter, too.
void ReportExceptionsOfEngine();

}  // namespace ZOR
