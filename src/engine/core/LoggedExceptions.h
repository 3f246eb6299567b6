#pragma once

#include <exception>
#include <string>

#include "engine/core/Callback.h"

namespace engine {

// Triggered for each exception that LogException or Guard has logged. The text says where the exception was caught. The
// call may come from any thread.
CallbackList<const std::string&, const std::exception_ptr&>& LoggedExceptions();

}  // namespace engine
