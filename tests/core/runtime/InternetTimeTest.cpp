// The tests play the server themselves, on the loopback interface. Each step blocks until the client has acted, and
// timeouts that must not expire are an hour long, so the machine's speed doesn't matter.
#include "core/runtime/InternetTime.h"

#include "support/TestApp.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <poll.h>
#include <unistd.h>

#include <thread>

using namespace std::chrono_literals;

namespace {
std::string Reply(std::string_view dateTime) { return "\n61400 " + std::string(dateTime) + " 00 0 0 120.5 UTC * \n"; }

std::string Describe(const KeshDateTime& time) {
	std::ostringstream text;
	text << time.year << '-' << time.month << '-' << time.day << ' ' << time.hour << ':' << time.minute << ':'
		 << time.second;
	return text.str();
}

class LoopbackServer {
public:
	LoopbackServer() {
		sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
		socklen_t size = sizeof address;
		EXPECT_EQ(bind(listener_, reinterpret_cast<sockaddr*>(&address), size), 0);
		EXPECT_EQ(listen(listener_, 4), 0);
		getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &size);
		port = ntohs(address.sin_port);
	}
	~LoopbackServer() {
		HangUp();
		close(listener_);
	}

	void Accept() {
		HangUp();
		client_ = accept(listener_, nullptr, nullptr);
	}
	// False once the client has hung up.
	bool Send(std::string_view text) const { return send(client_, text.data(), text.size(), MSG_NOSIGNAL) >= 0; }
	void HangUp() {
		if (client_ >= 0) close(std::exchange(client_, -1));
	}
	void Answer(std::string_view text) {
		Accept();
		Send(text);
		HangUp();
	}
	// True if the client hung up without having sent anything.
	bool WaitForHangUp() const {
		char byte;
		return recv(client_, &byte, 1, 0) == 0;
	}
	bool HasCaller() const {
		pollfd watched{.fd = listener_, .events = POLLIN};
		return poll(&watched, 1, 0) > 0;
	}

	int port = 0;

private:
	int listener_ = socket(AF_INET, SOCK_STREAM, 0), client_ = -1;
};

struct InternetTimeTest : testing::Test {
	LoopbackServer server;
	std::optional<TestApp> app{std::in_place};

	void Start(std::chrono::milliseconds timeout = 1h) {
		InternetTime::Config() = {{"127.0.0.1"}, server.port, timeout, 0ms};
		InternetTime::Warmup();
	}
	static std::string WaitForTime() {
		KeshDateTime time;
		while (!InternetTime::GetInternetUTCDateTime(time)) std::this_thread::sleep_for(1ms);
		return Describe(time);
	}
};
} // namespace

TEST(DaytimeReplyTest, OnlyARealDateInTheExactLayoutCounts) {
	const std::pair<std::string, std::string> cases[] = {
		{Reply("26-12-26 12:40:57"), "2026-12-26 12:40:57"},
		{Reply("32-02-29 23:59:59"), "2032-2-29 23:59:59"},
		{Reply("26-12-26 12:40:57").substr(0, 26), "2026-12-26 12:40:57"},
		{Reply("26-12-26 12:40:57").substr(0, 25), ""},
		{Reply("26-02-29 12:40:57"), ""},
		{Reply("26-13-01 12:40:57"), ""},
		{Reply("26-12-26 24:00:00"), ""},
		{Reply("26-12-26 12:40:60"), ""},
		{Reply("26/12/26 12:40:57"), ""},
		{Reply("26-12-26 -1:40:57"), ""},
	};
	for (const auto& [reply, expected] : cases) {
		const std::optional<KeshDateTime> time = InternetTime::ParseReply(reply);
		EXPECT_EQ(time ? Describe(*time) : "", expected) << reply;
	}
}

TEST_F(InternetTimeTest, NoServerIsSetByDefault) {
	EXPECT_TRUE(InternetTime::Config().nistTimeServers.empty());
	KeshDateTime time = KeshDateTime::FromSystemTime(0);
	EXPECT_FALSE(InternetTime::GetInternetUTCDateTime(time));
	EXPECT_EQ(time.year, 0);
}

TEST_F(InternetTimeTest, AGoodReplyIsFetchedOnceHoweverOftenItIsAskedFor) {
	Start();
	const std::string reply = Reply("26-12-26 12:40:57");
	server.Accept();
	for (const char& byte : reply) {
		server.Send({&byte, 1});
		EXPECT_FALSE(InternetTime::IsValid());
	}
	server.HangUp();
	EXPECT_EQ(WaitForTime(), "2026-12-26 12:40:57");
	InternetTime::stopInternetDate();
	EXPECT_EQ(WaitForTime(), "2026-12-26 12:40:57");
	EXPECT_FALSE(server.HasCaller());
}

TEST_F(InternetTimeTest, ShortGarbledAndEndlessRepliesAreRetried) {
	Start();
	const std::string wrong = Reply("11-11-11 11:11:11");
	server.Answer(wrong.substr(0, 25));
	server.Answer(std::string(60, '\xff'));
	server.Accept();
	while (server.Send(wrong)) {
	}
	server.Answer(Reply("27-01-02 03:04:05"));
	EXPECT_EQ(WaitForTime(), "2027-1-2 3:4:5");
}

TEST_F(InternetTimeTest, ASilentServerTimesOutAndIsRetried) {
	Start(10ms);
	for (int attempt = 0; attempt < 2; attempt++) {
		server.Accept();
		EXPECT_TRUE(server.WaitForHangUp());
	}
	EXPECT_FALSE(InternetTime::IsValid());
}

TEST_F(InternetTimeTest, QuittingWhileItWaitsClosesTheConnection) {
	Start();
	server.Accept();
	app.reset();
	EXPECT_TRUE(server.WaitForHangUp());
}
