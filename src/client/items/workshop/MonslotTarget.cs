using runtime.monster;

/// <summary>What the workshop improves: a monster, the bottle of experience or a card.</summary>
[Templated]
public sealed class MonslotTarget : Component
{
    [Part] MonsterFace face;
    [Part] public Button button;

    Monster? _monster;
    StoredMonster? _stored;

    protected override void onAwake() => button.onKeep = explain;

    public void clear() => (_monster, _stored) = (null, null);

    public void setMonster(Monster? monster)
    {
        clear();
        button.disabled = !(face.shown = monster != null);
        if ((_monster = monster) != null) face.show(monster!);
    }

    public void setEmpty() => setMonster(null);

    public void setStored(StoredMonster stored)
    {
        clear();
        (_stored, button.disabled) = (stored, false);
        face.show(stored.template);
    }

    /// <summary>Nobody yet; somebody with so many stars and this level could stand here.</summary>
    public void setInherit(int star, int level)
    {
        setEmpty();
        face.expect(star, level);
    }

    public void setExpbottle() => setPicture(Config.sprite.iconExpBottle);
    public void setEvolvemon(int star) => setPicture(Config.sprite.getEvolvemon(star));

    void setPicture(Sprite? picture)
    {
        clear();
        button.disabled = false;
        face.show(picture);
    }

    void explain()
    {
        if (_monster != null) sys.dispatch(MonsterEvent.CHECK_MATERIAL, _monster);
        else if (_stored != null) sys.dispatch(MonsterEvent.CHECK_BRIEF, _stored);
    }
}
