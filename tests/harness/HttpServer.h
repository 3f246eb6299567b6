#pragma once

#include <atomic>
#include <condition_variable>
#include <cstdint>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "engine/net/Http.h"

// A local server that gives the answers set by a test and records all requests. The game receives the answers in the
// frame after Http::Settle.
//
//   HttpServer server;
//   server.Answer("/time", {.body = "<string>1700000000</string>"});
//   ... the game asks server.url("/time") ...
//   EXPECT_EQ(server.requests().size(), 1u);
class HttpServer {
 public:
  struct Request {
    std::string method;
    std::string path;   // without the query
    std::string query;  // still encoded, without the "?"
    engine::HttpHeaders headers;
    std::string body;

    std::string_view Header(std::string_view name) const;
  };
  struct Reply {
    int status = 200;
    std::string body;
    engine::HttpHeaders headers;
    double delay = 0.0;   // in seconds of real time
    bool hangUp = false;  // cuts the connection in the middle of the body, or of the headers when the body is empty
  };

  // Without a port, the server takes any free one.
  explicit HttpServer(uint16_t port = 0);
  ~HttpServer();
  HttpServer(const HttpServer&) = delete;
  HttpServer& operator=(const HttpServer&) = delete;

  std::string url(std::string_view path) const;
  // Sets the answer for a path. All paths without an answer return status 404.
  void Answer(const std::string& path, Reply reply);
  // The function that makes the answer runs on the server's thread.
  void Answer(const std::string& path, std::function<Reply(const Request&)> work);
  // Returns all requests so far. The list may already contain a request whose answer is still being sent.
  std::vector<Request> requests() const;

 private:
  void Accept();
  void Serve(int connection);

  int _listener = -1;
  int _port = 0;
  mutable std::mutex _lock;
  std::condition_variable _ended;
  std::atomic<bool> _ending = false;
  std::map<std::string, std::function<Reply(const Request&)>> _answers;
  std::vector<Request> _requests;
  std::vector<std::thread> _serving;
  std::thread _accepting;
};
