#include "core/runtime/InternetTime.h"

#include "engine/base/PerApp.h"
#include "engine/platform/FileDescriptor.h"

#include <netdb.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <memory>
#include <thread>

namespace {
using SteadyClock = std::chrono::steady_clock;
using Deadline = SteadyClock::time_point;

constexpr size_t MIN_REPLY = 26, MAX_REPLY = 128;

// The retry loop. Run is called on the worker thread; Stop and Result are safe on any thread.
class Fetch {
public:
	explicit Fetch(InternetTime::Settings settings) : settings_(std::move(settings)) {}

	void Run() {
		const std::vector<std::string>& hosts = settings_.nistTimeServers;
		for (size_t attempt = 0; !isStopped_; attempt++) {
			if (const auto time = Ask(hosts[attempt % hosts.size()])) {
				time_ = *time;
				hasTime_ = true;
				return;
			}
			Sleep(settings_.retryDelay);
		}
	}

	void Stop() {
		isStopped_ = true;
		eventfd_write(stopSignal_.Get(), 1);
	}

	std::optional<KeshDateTime> Result() const { return hasTime_ ? std::optional(time_) : std::nullopt; }

private:
	// Reads from the first of the host's addresses that accepts a connection.
	std::optional<KeshDateTime> Ask(const std::string& host) const {
		const addrinfo hints{.ai_socktype = SOCK_STREAM};
		addrinfo* found = nullptr;
		if (getaddrinfo(host.c_str(), std::to_string(settings_.port).c_str(), &hints, &found) != 0) return {};
		const std::unique_ptr<addrinfo, void (*)(addrinfo*)> addresses(found, &freeaddrinfo);
		for (const addrinfo* address = found; address && !isStopped_; address = address->ai_next) {
			const FileDescriptor server(socket(address->ai_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
			if (server.IsOpen() && Connect(server.Get(), *address))
				return InternetTime::ParseReply(ReadReply(server.Get()));
		}
		return {};
	}

	bool Connect(int server, const addrinfo& address) const {
		if (connect(server, address.ai_addr, address.ai_addrlen) != 0 && errno != EINPROGRESS) return false;
		if (!WaitFor(server, POLLOUT, Deadline::max())) return false; // the system's own connect timeout applies
		int error = 0;
		socklen_t size = sizeof error;
		return getsockopt(server, SOL_SOCKET, SO_ERROR, &error, &size) == 0 && error == 0;
	}

	// Everything up to the end of the stream. Empty if the reply is too long, too slow or broken off.
	std::string ReadReply(int server) const {
		const Deadline deadline = SteadyClock::now() + settings_.timeoutReceive;
		char buffer[MAX_REPLY];
		size_t size = 0;
		while (size < MAX_REPLY && WaitFor(server, POLLIN, deadline)) {
			const ssize_t count = recv(server, buffer + size, MAX_REPLY - size, 0);
			if (count == 0) return std::string(buffer, size);
			if (count > 0)
				size += size_t(count);
			else if (errno != EAGAIN && errno != EINTR)
				break;
		}
		return {};
	}

	// Waits for poll events on a descriptor. False at the deadline, or once the fetch is stopped.
	bool WaitFor(int fd, short events, Deadline deadline) const {
		while (!isStopped_) {
			const auto left = std::chrono::ceil<std::chrono::milliseconds>(deadline - SteadyClock::now()).count();
			if (left <= 0) break;
			pollfd watched[] = {{.fd = fd, .events = events}, {.fd = stopSignal_.Get(), .events = POLLIN}};
			poll(watched, std::size(watched), int(std::min<int64_t>(left, INT32_MAX)));
			if (watched[0].revents != 0) return true;
		}
		return false;
	}

	// poll ignores a negative descriptor.
	void Sleep(std::chrono::milliseconds duration) const { WaitFor(-1, 0, SteadyClock::now() + duration); }

	const InternetTime::Settings settings_;
	const FileDescriptor stopSignal_{eventfd(0, EFD_CLOEXEC)}; // wakes the worker from poll
	std::atomic<bool> isStopped_ = false, hasTime_ = false;
	KeshDateTime time_; // written once, before hasTime_ is set
};

struct TimeClient {
	InternetTime::Settings settings;
	std::shared_ptr<Fetch> fetch; // shared with the worker

	~TimeClient() {
		if (fetch) fetch->Stop();
	}
};
TimeClient& Client() { return PerApp<TimeClient>(); }
} // namespace

namespace InternetTime {
Settings& Config() { return Client().settings; }

void Warmup() {
	TimeClient& client = Client();
	if (client.fetch || client.settings.nistTimeServers.empty()) return;
	client.fetch = std::make_shared<Fetch>(client.settings);
	// Never joined: a name lookup can't be interrupted, and must not hold up quitting.
	std::thread(&Fetch::Run, client.fetch).detach();
}

bool IsValid() {
	KeshDateTime unused;
	return GetInternetUTCDateTime(unused);
}

bool GetInternetUTCDateTime(KeshDateTime& dateTime) {
	Warmup();
	const std::optional<KeshDateTime> time = Client().fetch ? Client().fetch->Result() : std::nullopt;
	dateTime = time.value_or(KeshDateTime{});
	return time.has_value();
}

void stopInternetDate() {
	if (Client().fetch) Client().fetch->Stop();
}

std::optional<KeshDateTime> ParseReply(std::string_view reply) {
	constexpr std::string_view LAYOUT = "00-00-00 00:00:00";
	constexpr size_t START = 7;
	if (reply.size() < MIN_REPLY) return {};
	const std::string_view text = reply.substr(START, LAYOUT.size());
	const auto fits = [](char c, char layout) { return layout == '0' ? c >= '0' && c <= '9' : c == layout; };
	if (!std::ranges::equal(text, LAYOUT, fits)) return {};

	const auto field = [&](size_t i) { return (text[3 * i] - '0') * 10 + (text[3 * i + 1] - '0'); };
	const KeshDateTime time{2000 + field(0), field(1), field(2), field(3), field(4), field(5)};
	const bool isDate = (std::chrono::year(time.year) / time.month / time.day).ok();
	if (!isDate || time.hour > 23 || time.minute > 59 || time.second > 59) return {};
	return time;
}
} // namespace InternetTime
