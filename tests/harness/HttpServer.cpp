#include "harness/HttpServer.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>

#include "engine/core/Text.h"

namespace {

bool ReceiveMore(int connection, std::string& received) {
  char buffer[16'384];
  const ssize_t count = recv(connection, buffer, sizeof(buffer), 0);
  if (count <= 0) return false;
  received.append(buffer, static_cast<size_t>(count));
  return true;
}

bool Receive(int connection, HttpServer::Request& request) {
  std::string received;
  size_t end;
  while ((end = received.find("\r\n\r\n")) == std::string::npos) {
    if (!ReceiveMore(connection, received)) return false;
  }
  const std::vector<std::string> lines = engine::Split(received.substr(0, end), "\r\n");
  const std::vector<std::string> first = engine::Split(lines[0], " ");
  if (first.size() != 3) return false;
  request.method = first[0];
  const size_t question = std::min(first[1].find('?'), first[1].size());
  request.path = first[1].substr(0, question);
  request.query = first[1].substr(std::min(question + 1, first[1].size()));
  for (size_t i = 1; i < lines.size(); ++i) {
    const size_t colon = std::min(lines[i].find(':'), lines[i].size() - 1);
    request.headers.emplace_back(lines[i].substr(0, colon), engine::Trim(lines[i].substr(colon + 1)));
  }
  size_t length = 0;
  engine::ParseWhole(request.Header("Content-Length"), length);
  request.body = received.substr(end + 4);
  while (request.body.size() < length) {
    if (!ReceiveMore(connection, request.body)) return false;
  }
  return true;
}

void Send(int connection, std::string_view text) {
  while (!text.empty()) {
    const ssize_t count = send(connection, text.data(), text.size(), MSG_NOSIGNAL);
    if (count <= 0) return;
    text.remove_prefix(static_cast<size_t>(count));
  }
}

}  // namespace

std::string_view HttpServer::Request::Header(std::string_view name) const {
  for (const auto& [ownName, value] : headers) {
    if (engine::EqualsIgnoringCase(ownName, name)) return value;
  }
  return {};
}

HttpServer::HttpServer(uint16_t port) {
  setenv("no_proxy", "127.0.0.1", 1);
  _listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  const int isReused = 1;  // lets the server use a port that another program has just left
  setsockopt(_listener, SOL_SOCKET, SO_REUSEADDR, &isReused, sizeof(isReused));
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  address.sin_port = htons(port);
  bind(_listener, reinterpret_cast<sockaddr*>(&address), sizeof(address));
  listen(_listener, 64);
  socklen_t size = sizeof(address);
  getsockname(_listener, reinterpret_cast<sockaddr*>(&address), &size);
  _port = ntohs(address.sin_port);
  _accepting = std::thread([this] { Accept(); });
}

HttpServer::~HttpServer() {
  {
    const std::lock_guard guard(_lock);
    _ending = true;
  }
  _ended.notify_all();
  shutdown(_listener, SHUT_RDWR);
  _accepting.join();
  for (std::thread& thread : _serving) thread.join();
  close(_listener);
}

std::string HttpServer::url(std::string_view path) const {
  return "http://127.0.0.1:" + std::to_string(_port) + std::string(path);
}

void HttpServer::Answer(const std::string& path, Reply reply) {
  Answer(path, [reply = std::move(reply)](const Request&) { return reply; });
}

void HttpServer::Answer(const std::string& path, std::function<Reply(const Request&)> work) {
  const std::lock_guard guard(_lock);
  _answers[path] = std::move(work);
}

std::vector<HttpServer::Request> HttpServer::requests() const {
  const std::lock_guard guard(_lock);
  return _requests;
}

void HttpServer::Accept() {
  while (!_ending) {
    const int connection = accept4(_listener, nullptr, nullptr, SOCK_CLOEXEC);
    if (connection >= 0) _serving.emplace_back([this, connection] { Serve(connection); });
  }
}

void HttpServer::Serve(int connection) {
  const timeval patience{.tv_sec = 5, .tv_usec = 0};  // the longest wait for a client that sends nothing
  setsockopt(connection, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof(patience));
  Request request;
  if (Receive(connection, request)) {
    std::function<Reply(const Request&)> work;
    {
      const std::lock_guard guard(_lock);
      if (const auto found = _answers.find(request.path); found != _answers.end()) work = found->second;
    }
    const Reply reply = work ? work(request) : Reply{.status = 404, .body = "nothing here"};
    {
      const std::lock_guard guard(_lock);
      _requests.push_back(request);
    }
    if (reply.delay > 0) {
      std::unique_lock guard(_lock);
      _ended.wait_for(guard, std::chrono::duration<double>(reply.delay), [this] { return _ending.load(); });
    }
    std::string head = "HTTP/1.1 " + std::to_string(reply.status) + " Status\r\nConnection: close\r\n";
    for (const auto& [name, value] : reply.headers) head += name + ": " + value + "\r\n";
    head += "Content-Length: " + std::to_string(reply.body.size()) + "\r\n";
    Send(connection, reply.hangUp && reply.body.empty() ? head : head + "\r\n");
    if (request.method != "HEAD")
      Send(connection, std::string_view(reply.body).substr(0, reply.body.size() / (reply.hangUp ? 2 : 1)));
  }
  close(connection);
}
