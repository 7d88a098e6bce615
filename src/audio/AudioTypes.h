#pragma once

// The IDs of the sound effects.
enum class AudioTypes {
	melodyStart = 0,
	melodyDeath = 1,
	melodyGameOver = 2,
	getPoint = 3,
	getDamage = 4,
	blockReflect1 = 5,
	laserShoot = 6,
	rocketShoot = 7,
	particlesShoot = 8,
	missileShoot = 9,
	bombShoot = 10,
	blastShoot = 11,
	pulserShoot = 12,
	insertCoin = 13,
	destroyed = 14,
	lockTarget = 15,
	ricoche = 16,
	tookdamage = 17,
	shieldPowerUp = 18,
	UIClick = 65500
};

// The tempo of a level's music.
enum class MusicType { Slow, Medium, Fast };
