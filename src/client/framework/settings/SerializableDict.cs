/// <summary>
/// A dictionary as stored settings hold it: two lists side by side, in the order in which the keys came. Asking for an
/// unknown key gives nothing, and setting a text or a record to nothing removes its key.
/// </summary>
public class SerializableDict<K, V>
{
    public List<K> keys = [];
    public List<V> values = [];

    public int length => keys.Count;

    public V this[K key]
    {
        get
        {
            int at = keys.IndexOf(key);
            return at >= 0 && at < values.Count ? values[at] : default!;
        }
        set
        {
            int at = keys.IndexOf(key);
            if (at < 0)
            {
                if (value == null) return;
                keys.Add(key);
                at = keys.Count - 1;
            }
            // A stored text may have lost values.
            while (values.Count <= at) values.Add(default!);
            if (value != null)
            {
                values[at] = value;
                return;
            }
            keys.RemoveAt(at);
            values.RemoveAt(at);
        }
    }

    public bool containsKey(K key) => keys.Contains(key);
    public bool containsValue(V value) => values.Contains(value);

    public void clear()
    {
        keys.Clear();
        values.Clear();
    }
}
