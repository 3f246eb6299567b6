#include "services/network/ZAVRESTRequest.h"

#include "engine/core/Log.h"
#include "engine/net/Http.h"
#include "services/network/ZAVRESTResponse.h"

namespace ZOR {

ZAVRESTRequest::ZAVRESTRequest(engine::Callback<const ZAVRESTResponse&> argOnComplete)
    : onCompleteCallBack(std::move(argOnComplete)) {}

void ZAVRESTRequest::Cancel() {
  if (restRequest) restRequest->Abort();
  CleanUp();
}

void ZAVRESTRequest::OnRequestComplete(const ZAVRESTResponse& response) {
  engine::Guard("The handler of a request", [&] { onCompleteCallBack(response); });
  CleanUp();
}

void ZAVRESTRequest::CleanUp() {
  onCompleteCallBack = nullptr;
  restRequest = nullptr;
  _isPending = false;
}

}  // namespace ZOR
