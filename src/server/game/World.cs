using protocol;
using server.store;
using static pb_login.S_CREATE_USER.Types;

namespace server.game;

/// <summary>The game that players enter: all features and what they do at its great moments.</summary>
sealed class World
{
    readonly Store store;
    readonly Players players;
    readonly IServerModule[] modules;
    readonly Router router;

    public World(Store store, Players players, IServerModule[] modules)
    {
        (this.store, this.players, this.modules, router) = (store, players, modules, new(store));
        foreach (var module in modules) module.register(router);
    }

    public ErrorCode create(string account, string name)
    {
        if (players.find(account) != null) return ErrorCode.NOT_NEW_USER;
        if (UserHelper.checkNickname(name) != null) return ErrorCode.NAME_INVALID;
        if (players.findByName(name) != null) return ErrorCode.NAME_ALREADY_USED;
        store.change(() =>
        {
            var player = players.create(account, name);
            foreach (var module in modules) module.welcome(player);
        });
        return ErrorCode.OK;
    }

    /// <summary>All that the client has to know before the game begins, in an order in which each message finds what it refers to.</summary>
    public List<Message> initial(Player player)
    {
        var states = new List<Message>();
        router.act(player, () =>
        {
            var told = modules.SelectMany(module => module.initial(player)).ToLookup(message => message.GetType().Namespace);
            states.AddRange(InitialStates.empty.SelectMany(empty => told[empty.GetType().Namespace].DefaultIfEmpty(empty)));
        });
        return states;
    }

    public IEnumerable<Message> answer(Player player, Message request) => router.answer(player, request);

    public IEnumerable<Message> tick(Player player) => router.act(player, () =>
    {
        foreach (var module in modules) module.tick(player);
    });
}
