#include "foundation/ZOREngineExceptions.h"

#include "engine/core/Log.h"
#include "engine/core/LoggedExceptions.h"
#include "engine/scene/Frame.h"
#include "foundation/ZORLogger.h"
#include "services/network/ZORFirebaseCrashlyticsHandler.h"

namespace ZOR {

void ReportExceptionsOfEngine() {
  using Listener = engine::Callback<const std::string&, const std::exception_ptr&>;
  engine::LoggedExceptions() += Listener([](const std::string& where, const std::exception_ptr& exception) {
    // Reported later, on the main thread, since the exception may come from the reporter itself.
    engine::Frame::OnMainThread(engine::Callback<>([where, exception] {
      try {
        const auto report = std::make_exception_ptr(KSException(where, "", exception));
        ZORFirebaseCrashlyticsHandler::LogException(report);
        ZORLogger::onExceptionLogged().Trigger(report);
      } catch (...) {
        engine::LogError("An exception can't be reported: " + engine::Describe(std::current_exception()));
      }
    }));
  });
}

}  // namespace ZOR
