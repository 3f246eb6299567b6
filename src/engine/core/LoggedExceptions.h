#pragma once

#include <exception>
#include <string>

#include "engine/core/Callback.h"

namespace engine {

// Triggered with each exception that LogException or Guard has logged, and with where it was caught, so that exceptions
// can be reported. The call may come from any thread.
CallbackList<const std::string&, const std::exception_ptr&>& LoggedExceptions();

}  // namespace engine
