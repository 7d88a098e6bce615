// Helpers that all test binaries share live in this folder; those whose names begin with Game need the game.
