#pragma once

namespace ZOR {

// From this call on, exceptions that the engine catches are sent to the crash reporter, too.
void ReportExceptionsOfEngine();

}  // namespace ZOR
