// Imitates the maps service inside the app's page: a map with markers, suggestions while typing, and places. Like the real one
// it answers a little later, and draws its list of suggestions at the end of the page.

const PLACES = [
  { name: 'Namur', country: 'be', lat: 50.467, lng: 4.867 },
  { name: 'Nivelles', country: 'be', lat: 50.598, lng: 4.328 },
  { name: 'Bruxelles', country: 'be', lat: 50.85, lng: 4.352 },
  { name: 'Liège', country: 'be', lat: 50.633, lng: 5.568 },
  { name: 'Mons', country: 'be', lat: 50.454, lng: 3.952 },
  { name: 'Arlon', country: 'be', lat: 49.684, lng: 5.816 },
  { name: 'Nancy', country: 'fr', lat: 48.692, lng: 6.184 },
  { name: 'Naples', country: 'it', lat: 40.852, lng: 14.268 },
  { name: 'Nulle-Part', country: 'be' }, // the service doesn't know where it is
];
const COUNTRY_NAMES = { be: 'Belgique', fr: 'France', it: 'Italie' };
/**
 * Points are longitude first, then latitude. The polygon joins the last point to the first by
 * itself.
 */
const BORDER = [
  [2.55, 51.09],
  [3.37, 51.37],
  [3.8, 51.21],
  [4.24, 51.35],
  [4.95, 51.45],
  [5.55, 51.27],
  [5.85, 51.15],
  [5.7, 50.8],
  [6.02, 50.75],
  [6.27, 50.6],
  [6.4, 50.33],
  [6.14, 50.13],
  [5.74, 49.84],
  [5.82, 49.55],
  [5.47, 49.5],
  [4.86, 49.8],
  [4.82, 50.15],
  [4.15, 49.98],
  [4.2, 50.27],
  [3.66, 50.45],
  [3.25, 50.7],
  [2.9, 50.7],
];

/**
 * Suggestions, chosen places and service answers all wait these 50 ms, so a caller can't count on
 * a result straight after its call.
 */
const later = work => setTimeout(work, 50);

class Target {
  listeners = [];

  addListener(name, listener) {
    const entry = { name, listener };
    this.listeners.push(entry);
    return { remove: () => this.listeners.splice(this.listeners.indexOf(entry), 1) };
  }

  report(name, event) {
    // filter makes a new list, so a listener can remove itself during the event without another
    // being skipped.
    this.listeners.filter(entry => entry.name === name).forEach(({ listener }) => listener(event));
  }
}

class Map extends Target {
  markers = new Set();

  constructor(element, options) {
    super();
    this.element = element;
    element.style.cssText += ';position:relative;overflow:hidden;background:#cfe3ec;color:#1e2430';
    // This already draws, so the element must be set before it and the options must hold a center
    // and a zoom.
    this.setOptions(options);
  }

  setOptions(options) {
    // New options are laid over the old ones, so setCenter keeps the zoom and setZoom keeps the
    // center.
    this.options = { ...this.options, ...options };
    this.draw();
  }

  setCenter(center) {
    this.setOptions({ center });
  }

  setZoom(zoom) {
    this.setOptions({ zoom });
  }

  /** In pixels from the middle of the map. */
  place({ lat, lng }) {
    // The world is 256 pixels wide at zoom 0 and doubles at each level: at zoom 8 it is 65536
    // pixels, or about 182 for a degree of longitude.
    const size = 256 * 2 ** this.options.zoom;
    // The Mercator height of a latitude, as a share of the world's size: 0 at the equator and
    // growing northwards. Screens count downwards, so the place is subtracted from the center and
    // a town to the north gets a negative y.
    const height = angle => Math.log(Math.tan(Math.PI / 4 + (angle * Math.PI) / 360)) / (2 * Math.PI);
    return [((lng - this.options.center.lng) / 360) * size, (height(this.options.center.lat) - height(lat)) * size];
  }

  draw() {
    const border = BORDER.map(([lng, lat]) => this.place({ lat, lng }).join()).join(' ');
    // A place without coordinates can't be projected, so it is left off the map.
    const towns = PLACES.filter(town => town.lat).map(town => {
      const [x, y] = this.place(town);
      return `<text x="${x}" y="${y + 16}" text-anchor="middle" font-size="12">${town.name}</text>`;
    });
    // The drawing hangs from the middle of the element and may overflow its single pixel, so the
    // results of place serve as coordinates unchanged.
    this.element.innerHTML = `<svg aria-hidden="true" style="position:absolute;left:50%;top:50%;overflow:visible" width="1" height="1">
      <polygon points="${border}" fill="#f7f5ee" stroke="#9aa5ad" />${towns.join('')}</svg>`;
    // Setting innerHTML has also thrown out the pins, so the markers put theirs back.
    this.markers.forEach(marker => marker.draw());
  }
}

class Marker extends Target {
  constructor(options) {
    super();
    this.options = options;
    this.pin = document.createElement('button');
    this.pin.type = 'button';
    this.pin.addEventListener('click', () => this.report('click', {}));
  }

  setMap(map) {
    // The marker leaves its old map before it joins the next. With null it only disappears, as
    // draw does nothing without a map.
    this.map?.markers.delete(this);
    this.pin.remove();
    this.map = map;
    map?.markers.add(this);
    this.draw();
  }

  setOptions(options) {
    Object.assign(this.options, options);
    this.draw();
  }

  setPosition(position) {
    this.setOptions({ position });
  }

  draw() {
    if (this.map) {
      const [x, y] = this.map.place(this.options.position);
      this.pin.title = this.options.title ?? '';
      // The pin is shifted left and up to stand above its position, and the rotation turns its one
      // sharp corner, at the bottom left, downwards.
      this.pin.style.cssText = `position:absolute;left:calc(50% + ${x - 12}px);top:calc(50% + ${y - 24}px);width:24px;height:24px;
        border:2px solid #fff;border-radius:50% 50% 50% 0;background:#a52a47;transform:rotate(-45deg)`;
      // Appending a pin that is already there moves it, so drawing again makes no second one.
      this.map.element.append(this.pin);
    }
  }
}

function predict(text, { componentRestrictions }) {
  // The restriction may be one country, a list or absent: 'be' becomes ['be'], and without it all
  // three countries count.
  const countries = [componentRestrictions?.country ?? Object.keys(COUNTRY_NAMES)].flat();
  // An empty text must be ruled out, because every name starts with it.
  return PLACES.filter(({ name, country }) => countries.includes(country) && text && describes(text, name)).map(
    place => ({
      place_id: place.name,
      description: `${place.name}, ${COUNTRY_NAMES[place.country]}`,
      structured_formatting: { main_text: place.name, secondary_text: COUNTRY_NAMES[place.country] },
    }),
  );
}

/**
 * Only the part before the first comma counts, so a field that holds "Namur, Belgique" still finds
 * Namur.
 */
const describes = (text, name) => name.toLowerCase().startsWith(text.toLowerCase().split(',')[0]);

function detailsOf(id) {
  const { name, lat, lng } = PLACES.find(place => place.name === id);
  // Without coordinates the place has no geometry at all. With them, lat and lng are functions to
  // call, not numbers.
  return { place_id: id, name, ...(lat && { geometry: { location: { lat: () => lat, lng: () => lng } } }) };
}

class Autocomplete extends Target {
  constructor(field, options) {
    super();
    this.field = field;
    this.list = document.createElement('div');
    this.list.className = 'pac-container';
    document.body.append(this.list);
    field.addEventListener('input', () => later(() => this.suggest(predict(field.value, options))));
    field.addEventListener('blur', () => later(() => this.suggest([])));
    field.addEventListener('keydown', ({ key }) => this.press(key));
  }

  suggest(predictions) {
    const { left, bottom, width } = this.field.getBoundingClientRect();
    this.list.style.cssText = `position:absolute;z-index:1000;left:${left}px;top:${bottom}px;width:${width}px;background:#fff;color:#000`;
    this.list.replaceChildren(
      ...predictions.map(prediction => {
        const item = document.createElement('div');
        item.className = 'pac-item';
        item.style.padding = '8px';
        item.textContent = prediction.description;
        // mousedown comes before the field loses focus, which empties the list. A click could come
        // too late.
        item.addEventListener('mousedown', () => this.choose(prediction));
        item.choose = () => this.choose(prediction);
        return item;
      }),
    );
  }

  press(key) {
    const items = [...this.list.children];
    const chosen = items.findIndex(item => item.ariaSelected);
    if (key === 'Enter') {
      items[chosen]?.choose();
    } else if (key === 'ArrowDown' && items.length > 0) {
      // With nothing selected chosen is -1, so the first press selects item 0; from the last of
      // three, (2 + 1) % 3 leads back to 0. The others get null, because the property turns false
      // into the text "false", which would count as selected.
      items.forEach((item, index) => (item.ariaSelected = index === (chosen + 1) % items.length || null));
    }
  }

  choose({ place_id: id, description }) {
    this.field.value = description;
    this.suggest([]);
    later(() => {
      // The place is set before the event, so a listener that calls getPlace finds the new one.
      this.place = detailsOf(id);
      this.report('place_changed');
    });
  }

  getPlace() {
    return this.place;
  }
}

class AutocompleteService {
  getPlacePredictions({ input, ...options }, answer) {
    later(() => {
      const predictions = predict(input, options);
      // No match is reported as null with its own status, not as an empty list.
      answer(predictions.length ? predictions : null, predictions.length ? 'OK' : 'ZERO_RESULTS');
    });
  }
}

class PlacesService {
  getDetails({ placeId }, answer) {
    later(() => answer(detailsOf(placeId), 'OK'));
  }
}

const libraries = { maps: { Map }, marker: { Marker }, places: { Autocomplete, AutocompleteService, PlacesService } };

window.google = {
  maps: { Map, Marker, places: libraries.places, importLibrary: async name => libraries[name] },
};
