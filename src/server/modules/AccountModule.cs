/*
 * Binds a player to a linked account and hands out a one-time reward for it. Both handlers are
 * reached through the router, and both take the player's present account from the shared Players.
 * Each one runs its checks first and throws Refused at the first that fails, so a refused request
 * changes nothing here.
 */
using pb_reward;
using pb_user;
using server.game;
using server.store;

namespace server.modules;

/// <summary>Turns a guest into somebody with an account, and thanks him for it.</summary>
sealed class AccountModule(Players players, Accounts accounts) : IServerModule
{
    public void register(Router router)
    {
        router.on<C_BIND_ACCOUNT>(link);
        router.on<C_ACCOUNT_BIND_REWARD>(thank);
    }

    /// <summary>The player moves to the new account, with all that he has.</summary>
    S_BIND_ACCOUNT link(Player player, C_BIND_ACCOUNT request)
    {
        // The checks and the move all use the lower-case name, so "ABC" and "abc" are one account.
        string account = request.NewAccount.ToLowerInvariant();
        if (!Accounts.isLinked(account) || !accounts.exists(account)) throw new Refused(S_BIND_ACCOUNT.Types.ERROR_CODE.INVALID_NAME);
        if (Accounts.isLinked(players.accountOf(player.id))) throw new Refused(S_BIND_ACCOUNT.Types.ERROR_CODE.ALREADY_BIND);
        if (players.find(account) != null) throw new Refused(S_BIND_ACCOUNT.Types.ERROR_CODE.ALREADY_IN_USE);
        players.move(player, account);
        return S_BIND_ACCOUNT.DefaultInstance;
    }

    S_ACCOUNT_BIND_REWARD thank(Player player, C_ACCOUNT_BIND_REWARD request)
    {
        var claims = player.get<pb_reward.S_INIT>();
        if (claims.AccouintLinkClaimed) throw new Refused(S_ACCOUNT_BIND_REWARD.Types.ERROR_CODE.ALREADY_CLAIMED);
        if (!Accounts.isProof(players.accountOf(player.id), request.Utc, request.Token)) throw new Refused(S_ACCOUNT_BIND_REWARD.Types.ERROR_CODE.TOKEN_INVALID);
        // Marked as claimed before the scrolls are given; the check at the top of this method
        // reads that mark and turns a second request away.
        player.set(claims.ToBuilder().SetAccouintLinkClaimed(true).Build());
        player.obtainScrolls(DBC.constants.accountBindRewardScroll, DBC.constants.accountBindRewardCount);
        return S_ACCOUNT_BIND_REWARD.DefaultInstance;
    }
}
