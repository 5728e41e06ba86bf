using runtime.gwar;

/// <summary>Two lanes of ships, one below the other, of which the screen shows one.</summary>
public sealed partial class WindowGuildwar
{
    const float switchTime = 1, leastWidth = 2000;

    [Part] ScrollView mapScroller;
    /// <summary>Where the button leads to.</summary>
    [Part] Box toAllyObj, toEnemyObj;
    [Part] Box mapContainer, lanes, mapBackContainer, enemyContainer, allyContainer;
    [Part] Image mapBackSprite;
    [Part] ToggleButton viewBtn;
    [Part] Animator scrollAnimator;

    /// <summary>Where the first ship lies, and how far it is to the next one.</summary>
    public int keepStartX = 200, keepStepX = 225;
    /// <summary>Ships lie now farther away, now nearer; none of them quite in line.</summary>
    public int keepTopLaneY = 376, keepBottomLaneY = 690, keepXBound = 14, keepYBound = 16;
    /// <summary>How far the map can be pulled beyond its ends.</summary>
    public int mapOutBound = 80;
    public int allyPosY = 880, enemyPosY;

    /// <summary>Everything on the map is measured from its upper left.</summary>
    static readonly Vector2 corner = new(0, 1);

    readonly Dictionary<long, KeepRenderer> keeps = [];
    readonly List<Box> tiles = [];
    int enemyWidth, allyWidth;
    float mapWidth;
    /// <summary>The way from one lane to the other.</summary>
    int switchTweenId;

    float viewWidth => mapScroller.view.size.X;
    /// <summary>On a higher screen the lanes lie farther apart, so that one hides the other all the same.</summary>
    float higher => Math.Max(0, mapScroller.view.size.Y - View.REFER_HEIGHT);
    /// <summary>There the ships are nearer too, and fill the lake.</summary>
    float nearer => 1 + higher / View.REFER_HEIGHT;
    float allyY => allyPosY + higher;
    float widthOf(int lane) => Math.Max(lane * nearer, Math.Max(leastWidth, viewWidth));

    void bindMap()
    {
        viewBtn.onClick = onViewChange;
        mapContainer.anchorMin = corner;
        mapContainer.anchorMax = corner;
        mapContainer.pivot = corner;
        mapContainer.wish = Wish.none;
        mapScroller.moved += onMoved;
    }

    void onMoved(Vector2 place)
    {
        float beyond = mapWidth > viewWidth ? mapOutBound / (mapWidth - viewWidth) : 0, x = Math.Clamp(place.X, -beyond, 1 + beyond);
        if (x != place.X) scrollTo(x);
    }

    void scrollTo(float x) => mapScroller.position = mapScroller.position with { X = x };

    void setLane(float y) => lanes.anchored = lanes.anchored with { Y = y };

    void showPresets(IEnumerable<GwarMember> members)
    {
        releaseKeeps();
        allyWidth = 0;
        setEnemyWidth(place(enemyContainer, members.Where(static member => member.defenser != null), static member => member.id,
            static (card, member) => card.setPresetKeep(member)));
    }

    void showWar(WarSituation war)
    {
        updateHp();
        releaseKeeps();
        setEnemyWidth(place(enemyContainer, war.opponent.keeps.Values.OfType<Keep>(), static keep => keep.userId, static (card, keep) => card.setKeep(keep)));
        setAllyWidth(place(allyContainer, war.self.keeps.Values, static keep => keep.userId, static (card, keep) => card.setAllyKeep(keep)));
    }

    void showNpcs(NpcSituation npcs)
    {
        releaseKeeps();
        setEnemyWidth(place(enemyContainer, npcs.keeps.Values, static npc => npc.id, static (card, npc) => card.setNpc(npc)));
    }

    /// <returns>How wide the lane has become.</returns>
    int place<T>(Box lane, IEnumerable<T> ships, Func<T, long> key, Action<KeepRenderer, T> show)
    {
        int x = keepStartX;
        foreach (var (i, ship) in ships.Index())
        {
            if (PrefabUtil.inst<KeepRenderer>() is not { } card) continue;
            if (i > 0) x += keepStepX + Random.Shared.Next(-keepXBound, keepXBound);
            int y = (i % 2 == 0 ? keepTopLaneY : keepBottomLaneY) + Random.Shared.Next(-keepYBound, keepYBound);
            var box = (Box)card.node;
            box.setParent(lane);
            box.anchorMin = corner;
            box.anchorMax = corner;
            box.pivot = new(0.5f);
            (box.anchored, box.localScale) = (new(x, -y), Vector3.One);
            ScrollElement.bind(box);
            show(card, ship);
            keeps[key(ship)] = card;
        }
        return x + keepStartX;
    }

    void releaseKeeps()
    {
        foreach (var card in keeps.Values) card.node.destroy();
        keeps.Clear();
    }

    public void setAllyWidth(int width)
    {
        allyWidth = width;
        resetBackground();
    }

    public void setEnemyWidth(int width)
    {
        enemyWidth = width;
        resetBackground();
    }

    void resetBackground()
    {
        foreach (var tile in tiles) tile.destroy();
        tiles.Clear();
        var size = ((Box)mapBackSprite.node).size + new Vector2(0, 2 * higher);
        int count = (int)MathF.Ceiling((Math.Max(widthOf(enemyWidth), widthOf(allyWidth)) + 2 * mapOutBound) / size.X) + 1;
        for (int i = 0; i < count; i++)
        {
            var tile = new Box($"back_{i}");
            tile.setParent(mapBackContainer);
            tile.anchorMin = corner;
            tile.anchorMax = corner;
            tile.pivot = corner;
            (tile.sizeDelta, tile.anchored) = (size, new(size.X * i - mapOutBound, 0));
            tile.add<Image>().sprite = mapBackSprite.sprite;
            tiles.Add(tile);
        }
        mapBackSprite.node.active = false;
    }

    /// <summary>The rival's ships, from the left.</summary>
    void resetView()
    {
        viewBtn.selected = false;
        setMapWidth();
        setLane(enemyPosY);
        scrollTo(0);
    }

    /// <summary>The view has its new size a moment later.</summary>
    void onResized() => delayCall(() =>
    {
        resetBackground();
        setMapWidth();
        setLane(viewBtn.selected ? allyY : enemyPosY);
    });

    void setMapWidth()
    {
        (toAllyObj.active, toEnemyObj.active) = (!viewBtn.selected, viewBtn.selected);
        mapWidth = widthOf(viewBtn.selected ? allyWidth : enemyWidth);
        mapContainer.sizeDelta = new(mapWidth, mapScroller.view.size.Y);
        // A few ships lie in the middle of a wide screen.
        enemyContainer.localScale = allyContainer.localScale = new(nearer);
        enemyContainer.anchored = enemyContainer.anchored with { X = Math.Max(0, viewWidth - enemyWidth * nearer) / 2 };
        allyContainer.anchored = new(Math.Max(0, viewWidth - allyWidth * nearer) / 2, -allyY);
        mapContainer.anchored = mapContainer.anchored with { Y = 0 };
    }

    void onViewChange()
    {
        block(true);
        viewBtn.node.active = false;
        bool toAllies = viewBtn.selected;
        float from = mapScroller.position.X, view = viewWidth, here = widthOf(toAllies ? enemyWidth : allyWidth), there = widthOf(toAllies ? allyWidth : enemyWidth);
        // Whoever stands beyond the end of the shorter lane comes back to it.
        float to = from * here > there && here > view ? (there - view) / (here - view) : from;
        var (top, bottom) = (toAllies ? enemyPosY : allyY, toAllies ? allyY : enemyPosY);
        switchTweenId = Tween.run(0f, 1f, switchTime, Ease.easeInOutCubic, part =>
        {
            scrollTo(float.Lerp(from, to, part));
            setLane(float.Lerp(top, bottom, part));
            if (part < 1) return;
            block(false);
            viewBtn.node.active = true;
            setMapWidth();
        });
    }

    public void updateHp()
    {
        if (data?.situation is not { } war) return;
        boardEnemy.update(war.opponent);
        boardAlly.update(war.self);
    }

    public void updateKeep(KeepBase keep)
    {
        if (!keeps.TryGetValue(keep.userId, out var card)) return;
        if (keep is Keep enemy) card.setKeep(enemy);
        else card.setAllyKeep(keep);
        updateHp();
    }

    public void updateNpc(KeepNpc npc)
    {
        if (keeps.TryGetValue(npc.id, out var card)) card.setNpc(npc);
    }
}
