/*
 * Keeps a move's cooldown and stacks as they stood when it was taken.
 */
namespace server.battle;

readonly record struct MoveState(Move move, int cooldown, int stacks)
{
    public static MoveState of(Move move) => new(move, move.cooldown, move.stacks);
}
